// The index of the whole client: every screen by its route path, with the folder that holds it: "/feiguding" is
// `patrol/screens/feiguding.vue`.

// A kept screen is built once and keeps its state; a fresh one is built anew at every visit.
const kept = true
const fresh = false

// "Not linked" marks a screen that no other screen leads to: only its address opens it.
export const routes = {
  account: {
    // Sign-in by phone number and SMS code
    '/login': fresh,
    // User agreement
    '/yhxy': fresh,
    // Privacy policy
    '/terms': fresh,
    // Messages: read, delete, open what they are about
    '/message': fresh,
    // Address book: units with their office and duty phones
    '/address': fresh,
    // Address book: the people of one unit, with their phones
    '/street': fresh,
    // Profile: position upload, work list, change of identity, sign-out, account cancellation
    '/me': fresh,
    // QR scan that confirms a sign-in on the desktop system
    '/scan': fresh,
    // Complaint or suggestion, written or spoken
    '/complain': fresh,
    // About: version, manual update, download QR code
    '/updata': fresh,
    // Menu of the legal texts
    '/yszcgl': fresh,
    // The shared user header, alone; not linked
    '/header': fresh,
  },

  home: {
    // Home: feature tiles by permission, news feed, work list of the day
    '/index': kept,
    // One news item, with a swipe to its neighbours; not linked
    '/index_details': fresh,
  },

  frame: {
    // Welcome picture, for three seconds; not linked
    '/welcome': fresh,
    // Embedded video page of a server in the local network; not linked
    '/video': fresh,
    // The shared tab bar, alone; not linked
    '/tabbar': fresh,
    // The shared notice dialog, alone; not linked
    '/toast': fresh,
  },

  archives: {
    // Archive hub: objects counted by kind; leads to their statistics and to new records
    '/xqda': fresh,
    // Archive counts by kind for every street of the district
    '/switch': fresh,
    // Archive counts by kind for every community of one street
    '/switch_address': fresh,
    // Archive search over all kinds of objects
    '/file_query1': fresh,
    // Building: its archive record
    '/jzw_see': fresh,
    // Building: add or change its archive record
    '/jzw_edit': fresh,
    // Small shop: its archive record
    '/jxmd_see': fresh,
    // Small shop: add or change its archive record
    '/jxmd_edit': fresh,
    // Converted residence (a home in business use): its archive record
    '/zgf_see': fresh,
    // Converted residence (a home in business use): add or change its archive record
    '/zgf_edit': fresh,
    // Enterprise: its archive record
    '/qy_see': fresh,
    // Enterprise: add or change its archive record
    '/qy_edit': fresh,
    // Equipment kinds and cameras of one residential community
    '/dkxqda': fresh,
  },

  patrol: {
    // Patrol hub: every way to start a patrol
    '/xcpc_type_list': fresh,
    // Object map: archived objects near the user; search one, start its patrol
    '/xcdx_map': kept,
    // Object map with the hits of a long search
    '/xcdx_map_result': kept,
    // Common patrol points of the user; a tap starts the patrol
    '/cyxcd_list': kept,
    // Preset patrol points, to be marked as common
    '/ysxcd_list': kept,
    // Check list of a patrol: answer each item, with people and tasks
    '/feiguding': fresh,
    // Head of the check list alone: object, tasks and people; not linked
    '/non_fixed_point': fresh,
    // QR scan of the plate on an object
    '/xcpc_scan': fresh,
    // Scanned building, from which its check list starts
    '/inspect_detail_building': fresh,
    // Scanned small shop, from which its check list starts
    '/inspect_detail': fresh,
    // Scanned converted residence, from which its check list starts
    '/inspect_detail_zgf': fresh,
    // Scanned enterprise, from which its check list starts
    '/inspect_detail_qy': fresh,
    // Check list of an inspection that exists already: after a scan, or to change a record
    '/detail_list': fresh,
    // New patrol, put together by hand: category, object, people, check items; not linked
    '/xcpc_add': fresh,
    // What a patrol found, in words; leads to /hard_work; not linked
    '/hard_job': fresh,
    // Work list of one inspection: what still needs its photos, and its end
    '/hard_work': fresh,
    // The inspections of one community
    '/inspection': fresh,
    // Hazard found at a check item: text, voice, photos, videos
    '/yinhuanhard': fresh,
    // Hazard found at a check item of equipment
    '/yinhuanhardcopy': fresh,
    // End of an inspection with hazards: a deadline, rectification or transfer for each
    '/trouble_list': fresh,
    // What was done about a hazard that was rectified on the spot
    '/trouble_list_change': fresh,
    // End of an inspection without hazards: closing text and photos
    '/yinhuanhard_over': fresh,
    // Signatures of the inspected party
    '/signature_be_list': fresh,
    // Signatures of the inspectors, the last step of a patrol
    '/signature_list': fresh,
    // Signature pad of both signature lists
    '/signature': fresh,
    // District leader's inspection: findings, requirements, unit in charge
    '/leader': fresh,
    // Ordinary patrol: a record in free form, without a check list
    '/ordinary_inspection': fresh,
    // Ordinary patrol: choose the residential area whose converted residences were inspected
    '/ordinary_inspection/ZGFList': fresh,
    // Ordinary patrol: choose the converted residences of that area
    '/ordinary_inspection/ZGFList/communityList': fresh,
    // Ordinary patrol: choose the inspected place on a map
    '/ordinary_inspection/MapPosS': fresh,
    // Ordinary patrol: signatures of the inspected party
    '/ordinary_inspection/signatureBeList': fresh,
    // Ordinary patrol: signatures of the inspectors
    '/ordinary_inspection/signatureList': fresh,
    // Ordinary patrol: signature pad
    '/ordinary_inspection/signature': fresh,
    // Place picker of the archive forms: choose a position on a map
    '/MapPos': fresh,
    // Inspection records of the signed-in user
    '/community_list': kept,
    // Inspection records of one archived object, or of one assigned task
    '/community_list_rwjb': kept,
    // Inspection records of one archived object, reduced; not linked
    '/community_list_rwjb_1': kept,
    // Inspection record: hazards, rectification, check items; delete, change
    '/hard_detail': fresh,
    // Inspection record sent to the user as a task: assign, accept, refuse
    '/hard_xfdetail': fresh,
    // Record of the older backend, patrol or publicity
    '/hard_detail_ordinary': fresh,
    // Ordinary patrol record with its follow-ups
    '/ptlook': fresh,
    // Ordinary patrol record: add a follow-up patrol
    '/genzongxc': fresh,
    // Ordinary patrol record or camera alert: add how it was handled, to close it
    '/chulipage': fresh,
    // Map with the position of a record
    '/ShowMapPos': kept,
  },

  hazards: {
    // Hazard figures of the district
    '/yhzz_btn': fresh,
    // Hazard figures of one street or department
    '/yhzz_btn1': fresh,
    // Hazard figures of one community
    '/yhzz_btn2': fresh,
    // Hazard figures of one section, person by person
    '/yhzz_keshi': fresh,
    // Hazards behind one of these figures
    '/yhzz_list': kept,
    // Hazard search by text and date
    '/yhzz_search': kept,
    // Hazard: follow up, transfer, close
    '/yhzz_detail': fresh,
    // Hazard found by a district leader: follow up
    '/yhzz_ldlz': fresh,
    // Camera alert (object thrown from height, smoke) with its pictures and videos
    '/yhzz_gkpwdetail': fresh,
    // Hazard transfers counted by person, made and received
    '/yhzz_lzjl': kept,
    // Hazard transfers that one person made: recall, transfer again
    '/yhzz_yjlist': kept,
    // Hazard transfers that one person received
    '/yhzz_jslist': kept,
    // Hazard transfer, made or received: view only
    '/yhzz_yjxq': fresh,
    // Hazard transfer: take it back and send it anew
    '/yhzz_yjcz': fresh,
    // Hazard transfer: accept or refuse it
    '/yhzz_yjjs': fresh,
  },

  supervision: {
    // Inspection plans completed: figures of the district
    '/tongji_1': fresh,
    // Inspection plans completed: figures of one street or department
    '/tongji_2': fresh,
    // Inspection plans completed: figures of one community, with the records made for its plans
    '/tongji_3': kept,
    // Records made for key inspection plans, first tab of /tongji_3; alone not linked
    '/zdjc_list': fresh,
    // Records made for general inspection plans, second tab of /tongji_3; alone not linked
    '/ybjc_list': fresh,
    // Records made for random spot checks, third tab of /tongji_3; alone not linked
    '/cc_list': fresh,
    // Records made for the plans of one kind, or for one random spot check
    '/jdjc_list': kept,
    // Inspection plans counted by street or department
    '/jdjc_table': fresh,
    // Inspection plans of one unit in three tabs; start the inspection of an object
    '/jdjc_wd': kept,
    // Plan search: the form
    '/jdjc_search': kept,
    // Plan search: the plans found; start the inspection of an object
    '/jdjc_search_result': kept,
    // Planned object: its months, done and not done
    '/jdjc_jcdx': fresh,
    // What was done for a planned object in one month
    '/luoshi_list': kept,
    // One implementation record of a plan, with photos and files
    '/jdjc_luoshi': fresh,
    // Plan changes: finished and unfinished items by kind of plan
    '/jdjc_xgjh': fresh,
    // Plan changes: unfinished items; replace the object or stop the item
    '/jdjc_xgjhck': fresh,
    // Plan changes: the objects that have changes
    '/jdjc_xgjhcklist': kept,
    // Plan changes: the changes of one object
    '/jdjc_xgjhcklistxq': fresh,
    // Inspection record of a plan, view only; not linked
    '/jdjc_detail': fresh,
    // Work report: plans, inspections and hazards counted by unit
    '/gztb-tj': kept,
    // Work report: the records behind one figure
    '/gztb-list': kept,
    // Management structure: the user's unit and the units under it
    '/gljg_Tree': fresh,
    // Management structure: the user's own unit, with staff and phones
    '/gljg_street_details': fresh,
    // Management structure: all units under one unit
    '/gljg_list': kept,
    // Management structure: one unit, with staff, phones and its converted residences
    '/gljg_list_details': fresh,
    // Management structure: the converted residences of one unit
    '/gljg_zgf_list': kept,
    // Sample list with generated rows; not linked
    '/list_ceshi': fresh,
  },

  positioned_patrol: {
    // Positioned patrol for a street: choose one of its communities
    '/dwxc_jd': fresh,
    // Positioned patrol of one unit: the month by state of each day
    '/dwxc_1_calendar': fresh,
    // Patrol routes of the day on small maps: start, continue or replay a patrol
    '/dwxc_4_maplist': kept,
    // Running patrol: check in at the points, take notes, end it
    '/dwxc_5_inspectionpoint': fresh,
    // Patrols made along the routes, by day, name and state
    '/dwxc_2_linelist': kept,
    // Replay of a finished patrol on the map
    '/dwxc_7_trajectories': fresh,
    // Patrol routes of one unit
    '/dwxc_2_Pointcreation': kept,
    // Map of one patrol route
    '/dwxc_3_Pointline': fresh,
    // New patrol route, made of points captured on site
    '/dwxc_6': kept,
    // Change a patrol route: points, weekdays, times
    '/dwxc_6_xg': kept,
    // Staff chooser of the running patrol, alone; not linked
    '/addStaff': fresh,
    // Own position with the places nearby; not linked
    '/ditu': fresh,
  },

  community: {
    // Residential communities counted, level 1: the user's own unit
    '/xq_ti_tu_1': kept,
    // Residential communities counted, level 2: a unit chosen on level 1
    '/xq_ti_tu_2': kept,
    // Residential communities counted, level 3: a unit chosen on level 2
    '/xq_ti_tu_3': kept,
    // Residential communities counted by unit, on one screen; not linked
    '/qiye_ti_tu_4': fresh,
    // Single buildings counted, level 1: the district
    '/dtl_ti_tu_1': kept,
    // Single buildings counted, level 2: one street
    '/dtl_ti_tu_2': kept,
    // Single buildings counted, level 3: the user's community, with the buildings
    '/dtl_ti_tu_3': kept,
    // Residential communities or single buildings of one unit
    '/xqdtl_list': kept,
    // Residential community on the map, with its buildings, public areas and facilities
    '/xqda_xq': kept,
    // Residential community: its record, with the ways to its parts
    '/xqda_xq_see': fresh,
    // Residential community: change its record
    '/xqda_xq_edit': fresh,
    // Single building on the map, with its public areas and facilities
    '/xqda_dtl': kept,
    // Single building: its record, with the ways to its parts
    '/xqda_dtl_see': fresh,
    // Single building: change its record
    '/xqda_dtl_edit': fresh,
    // Buildings of a residential community
    '/xqda_ld_list': fresh,
    // Buildings of a residential community: record their positions
    '/xqda_ld_list_edit': fresh,
    // Flats of a building, floor by floor, with their owners
    '/xqyzxx': fresh,
    // Owner of a flat
    '/xqda_yz_see': fresh,
    // Owner of a flat: change the record
    '/xqda_yz_edit': fresh,
    // Public areas of a residential community
    '/xqda_gq_list': fresh,
    // Public area
    '/xqda_gq_see': fresh,
    // Public area: change the record
    '/xqda_gq_edit': fresh,
    // Facilities of a residential community, such as lifts
    '/xqda_sssb_list': fresh,
    // Facility
    '/xqda_sssb_see': fresh,
    // Facility: change the record
    '/xqda_sssb_edit': fresh,
    // Map with a stored area or position, view only
    '/xqda_map': kept,
    // Capture an area on site: walk its boundary or set a circle
    '/xqda_map_line': fresh,
    // Capture the position of a building or facility on site
    '/xqda_map_point': fresh,
  },

  archive_stats: {
    // Building statistics, level 1: the user's own unit
    '/jzw_tj_tu_1': kept,
    // Building statistics, level 2: a unit chosen on level 1
    '/jzw_tj_tu_2': kept,
    // Building statistics, level 3: a unit chosen on level 2
    '/jzw_tj_tu_3': kept,
    // Building statistics with all levels on one screen; not linked
    '/jzw_tj_tu': kept,
    // Small-shop statistics, level 1: the user's own unit
    '/jxmd_tj_tu_1': kept,
    // Small-shop statistics, level 2: a unit chosen on level 1
    '/jxmd_tj_tu_2': kept,
    // Small-shop statistics, level 3: a unit chosen on level 2
    '/jxmd_tj_tu_3': kept,
    // Small-shop statistics with all levels on one screen; not linked
    '/jxmd_tj_tu': kept,
    // Converted-residence statistics, level 1: the user's own unit
    '/tj_tu_4_1': kept,
    // Converted-residence statistics, level 2: a unit chosen on level 1
    '/tj_tu_4_2': kept,
    // Converted-residence statistics, level 3: a unit chosen on level 2
    '/tj_tu_4_3': kept,
    // Converted-residence statistics with all levels on one screen; not linked
    '/tj_tu_4': kept,
    // Enterprise statistics, level 1: the user's own unit, by street or department
    '/qiye_ti_tu_1': kept,
    // Enterprise statistics, level 2: a unit chosen on level 1
    '/qiye_ti_tu_2': kept,
    // Enterprise statistics, level 3: a unit chosen on level 2
    '/qiye_ti_tu_3': kept,
    // Enterprise statistics with all levels on one screen; not linked
    '/qiye_ti_tu': kept,
    // Buildings of one unit
    '/mode_list_jzw': kept,
    // Small shops of one unit
    '/mode_list_jxmd': kept,
    // Converted residences of one unit
    '/mode_list': kept,
    // Enterprises of one unit
    '/mode_list_qy': kept,
    // Buildings of one category: property nature or height
    '/bzt_list_jzw': kept,
    // Small shops of one category
    '/bzt_list_jxmd': kept,
    // Converted residences of one use
    '/bzt_list_zgf': kept,
    // Enterprises of one category
    '/bzt_list_qy': kept,
    // Objects of all kinds that the archive search found
    '/mode_list_obj': fresh,
    // Map of the objects behind a statistics screen or an archive search
    '/mode_map': kept,
  },

  housing: {
    // Dangerous-house statistics of the district
    '/wf_info1': fresh,
    // Dangerous-house statistics of one street
    '/wf_info2': fresh,
    // Dangerous-house statistics of one community, with its houses
    '/wf_info3': fresh,
    // Dangerous houses of one community
    '/mode_list_wf': fresh,
    // Dangerous houses of one type in one unit
    '/wflist': fresh,
    // Dangerous house: its record
    '/wf_see': fresh,
    // Dangerous house: add a record
    '/wf_add': fresh,
    // Dangerous house: change its record
    '/wf_edit': fresh,
    // Statistics of converted rural housing for the user's own unit
    '/nzf': kept,
    // Statistics of converted rural housing for one street
    '/nzf_3': kept,
    // Statistics of converted rural housing for one community, with its buildings
    '/nzf_2': kept,
    // Converted rural housing: the buildings of one community
    '/nzf_list': kept,
    // Converted rural housing: the record of one building
    '/nzf_see': fresh,
    // Converted rural housing: add or change the record of a building
    '/nzf_edit': fresh,
  },

  geohazard: {
    // Statistics of the geological-hazard points or the flood points
    '/dzzhfx': fresh,
    // Geological-hazard or flood points of one unit; start a patrol
    '/dzzhfxlist': fresh,
    // Geological-hazard or flood point
    '/dzzhfxdetail': fresh,
    // Patrol records of one geological-hazard or flood point
    '/dzzhfxdetailxcpc': kept,
    // Form of an enterprise record under the title of a geological hazard; not linked
    '/dzzhfx_edit': fresh,
    // Patrol of a geological-hazard or flood point: the form
    '/dzzh': fresh,
    // Patrol of a geological-hazard or flood point: signatures of the inspectors
    '/dzzhqm': fresh,
    // Patrols of points made from photos by text recognition
    '/dzzhtpsb': fresh,
    // One patrol that was made from a photo
    '/dzzhtpsblist': fresh,
    // Water level of the day, its warning threshold and the trend of the month
    '/swyj_dome': fresh,
  },

  equipment: {
    // Equipment to inspect on a day, by type; works without a network
    '/sbss': fresh,
    // Equipment by type, area and building; add entries to today's plan
    '/sbss_search': fresh,
    // Equipment of one type in one unit
    '/sbsslist': fresh,
    // Equipment search by name
    '/sbsscx': kept,
    // Equipment search by name, page by page; not linked
    '/sbss_search_result': kept,
    // Power distribution: record the readings of an inspection
    '/sbss_zysb': fresh,
    // Generators: record the readings of an inspection
    '/sbss_fdj': fresh,
    // Equipment card: product data, phone, number of patrols
    '/sbss_see': fresh,
    // Patrol records of one piece of equipment
    '/sbss_list': kept,
    // Power distribution: recorded readings; change, delete
    '/sbss_zysbckxq': fresh,
    // Generators: recorded readings; change, delete
    '/sbss_fdjckxq': fresh,
    // Patrol record of any other equipment; not linked
    '/sbss_listxq': fresh,
  },

  gas_station: {
    // Gas station self-checks: counts of daily, weekly, monthly checks and hazards
    '/jyz_rzy': fresh,
    // Gas station self-checks: the records of one kind
    '/jyz_rzylist': kept,
    // Gas station self-check: one record; close its hazard
    '/jyz_ryz_listdetail': fresh,
    // Gas station self-check: the form
    '/jyz_rzy_xc': kept,
    // Gas station self-check: the hazard found at one check item
    '/jyz_rzy_xcdeilte': fresh,
    // Key processes that a gas station announced
    '/jyz_zdgy_list': kept,
    // Key process of a gas station: announce it, or view the report
    '/jyz_zdgy_listdetails': fresh,
    // Key process of a gas station: the district confirms the report
    '/jyz_zdgy_spbf': fresh,
    // Supervisor's table of all gas stations: checks, key processes, cameras
    '/jyz_index': fresh,
    // Days of the month on which a gas station was not checked
    '/jyz_wwcjc': fresh,
    // Cameras of the gas stations; not linked
    '/jyz_spbf_list': fresh,
  },

  publicity: {
    // Choose the type of activity for a new publicity record
    '/xcbs_index': fresh,
    // Publicity record: add one
    '/xcbs_add': fresh,
    // Publicity record: view, delete
    '/xcbs_detail': fresh,
    // Publicity record: change it
    '/xcbs_edit': fresh,
    // Publicity records that the user may see; not linked
    '/xcbs_list': kept,
    // Publicity records of one assigned task; not linked
    '/xcbs_rwjb': kept,
    // Information report: send one
    '/infobaosong': fresh,
    // Information report: view it
    '/infodetail': fresh,
  },

  video: {
    // Camera statistics, level 1: the user's own unit
    '/spjk_tongji_1': kept,
    // Camera statistics, level 2: a unit chosen on level 1
    '/spjk_tongji_2': kept,
    // Camera statistics, level 3: a unit chosen on level 2
    '/spjk_tongji_3': kept,
    // Cameras of one unit; one viewer at a time watches live
    '/spjk_list': fresh,
    // Camera statistics of the outside monitoring service
    '/spjk_tongji_dk': kept,
    // Cameras of the outside monitoring service, live
    '/spjk_list_dk': fresh,
  },

  assessment: {
    // Target assessment: units ranked by score
    '/mbkh-pfjg': kept,
    // Target assessment: the deductions of one unit; each opens its cause
    '/mbkh-pfxq': kept,
    // Target assessment: the deductions of one unit, for users of the Tamsel street
    '/mbkh-nj-pfxq': kept,
    // Target assessment: one deduction by unit, person or object
    '/pfjg_list': kept,
    // Patrol records of one person, behind a deduction
    '/community_list_pfjg': kept,
    // Patrol counts behind a deduction, by unit
    '/mbkh_xcs1': fresh,
    // Patrol counts behind a deduction, by person
    '/mbkh_xcs2': fresh,
    // Hazard discovery rates behind a deduction, by unit
    '/mbkh_yhs1': fresh,
    // Hazard discovery rates behind a deduction, within one unit
    '/mbkh_yhs2': fresh,
    // Patrol records behind a hazard discovery rate
    '/mbkh_yhslist': kept,
    // Leader duty: the district by category and unit
    '/mbkh': fresh,
    // Leader duty: the records of one category
    '/mbkh-detail': kept,
    // Leader duty: the leaders of one unit by role
    '/mbkh-intro': fresh,
    // Leader duty: the duties of one role, done and open; start a patrol or publicity for one
    '/mbkh-table': fresh,
    // Leader duty: the one duty behind a deduction
    '/mbkh-table2': fresh,
    // Leader duty: the records that fulfilled one duty
    '/mbkh-list': kept,
    // Quellis street, emergency work: one count for each unit
    '/tjlb': kept,
    // Quellis street, emergency work: twelve counts for each unit
    '/tjlb_mx': kept,
    // Quellis street, emergency work: the records behind one count
    '/tjlb_list': kept,
    // Quellis street, monthly deductions: all units
    '/dwkhtjb': fresh,
    // Quellis street, monthly deductions: the days without patrol of one unit
    '/dwkhtjb_sq': kept,
    // Quellis street, monthly deductions: one unit, person by person
    '/dwkhtjb_sq_khxq': kept,
    // Quellis street, monthly deductions: the rules
    '/khgz': fresh,
  },

  tasks: {
    // Assigned tasks and notices, received or issued
    '/rwjb_list': kept,
    // Assigned task or notice in full; send the receipt
    '/ckrw': fresh,
    // Approve or return a task that waits for the user
    '/rwjb_sh': fresh,
    // Notice: which units have read it and sent the receipt
    '/table_listhree': kept,
    // Special task: its specific tasks by unit, done and open
    '/table_list': kept,
    // Special task: patrols, hazards and rectification counted by street; not linked
    '/table_listtwo': kept,
    // Specific task: name, content, dates
    '/cqDetail': kept,
    // Specific task: what one unit did for it
    '/gzzj': fresh,
    // Specific task: one submission of a unit, with photos and files
    '/rwzjxq': fresh,
    // Specific task: all submissions; not linked
    '/list_rwzj': kept,
  },

  three_years: {
    // Three-year action: tasks done, open and overdue by unit
    '/snxd_tongji': fresh,
    // The tasks of one unit
    '/snxd_list': kept,
    // The tasks of one unit in one state; not linked
    '/snxd_sclist': kept,
    // One task; start a patrol or publicity for it
    '/snxd_detail': fresh,
    // What was done for one task
    '/snxd_ls': kept,
    // Search form
    '/snxd_search': kept,
    // The tasks found
    '/snxd_searchlist': kept,
  },

  community_services: {
    // Owners' votes counted by unit
    '/tpgl_tj': kept,
    // Owners' votes of one unit
    '/tpgl_list': kept,
    // Owners' vote: announcement of the result
    '/tpgl_gsb': fresh,
    // Owners' vote: short table of the result; not linked
    '/tpgl_statistical': fresh,
    // Owners' vote: the answer of each owner
    '/tpjgmx_list': kept,
    // Owners' vote: photos for votes cast on paper, from the work list
    '/batch_upload_adjunct': fresh,
    // Owners' vote: owners whose vote paper is missing; not linked
    '/tp_list': fresh,
    // Owners' vote: photos of one owner's vote paper
    '/tp_qrtp': fresh,
    // Owners' vote: photo of the owner as confirmation; not linked
    '/tp_tpcj': fresh,
    // Owners' vote: signature of the owner
    '/tp_qm': fresh,
    // Owners' vote: register of the flats and owners of a building; not linked
    '/rhmk_lpbg': fresh,
    // Owners' vote: entries found in the owner register
    '/rhmk_xxlist': fresh,
    // Household registration: choose the residential community
    '/rhmk_xzxq': fresh,
    // Household registration: choose the building and floor
    '/rhmk_lcs': fresh,
    // Household registration: choose the room
    '/rhmk_list': fresh,
    // Household registration: the owners of a room, sent for audit
    '/rhmk_xg': kept,
    // Household registration: photos of an owner's identity card
    '/rhmk_yzsf': fresh,
    // Household registration: photos of the property certificate
    '/rhmk_cqz': fresh,
    // Household registration: one room, view only
    '/rhmk_xq': fresh,
    // Emergency-use requests of the user's area
    '/jjdy_list': fresh,
    // Emergency-use requests: search by text and date
    '/jjdy_ss': fresh,
    // Emergency-use request: raise a new one
    '/jjdy_xzjjdy': fresh,
    // Emergency-use request: its progress, step by step
    '/jjdy_sqzt': fresh,
    // Emergency-use request: what was requested
    '/jjdy_ckxq': fresh,
    // Emergency-use request: record an open step
    '/jjdy_ckxqlist': fresh,
    // Emergency-use request: view or change the record of a finished step
    '/jjdy_cxxgjjdy': fresh,
  },

  data_map: {
    // Data map: objects of four kinds around the user; patrol and publicity statistics in tabs
    '/data_map': kept,
    // Data map: search by area, category and hazards
    '/data_map_search': fresh,
    // Patrol statistics of the user's area
    '/statistical_patrol': fresh,
    // Patrol statistics of one street or department, with the units under it
    '/index_subordinates': fresh,
    // Patrol statistics of one community, with its units and people
    '/index_communityS': fresh,
    // Patrol statistics of a unit's own staff, person by person
    '/index_thisLevels': fresh,
    // Patrol records behind one figure
    '/statistical_lists': kept,
    // Patrol records: search by text and date
    '/patrol_query': kept,
    // Publicity statistics of the user's area
    '/statistical': fresh,
    // Publicity statistics of one street or department, with the units under it
    '/index_subordinate': fresh,
    // Publicity statistics of one community, with its units
    '/index_community': fresh,
    // Publicity statistics of a unit's own staff, person by person
    '/index_thisLevel': fresh,
    // Publicity statistics of a department by activity, in the view by department; not linked
    '/index_departments': fresh,
    // Publicity statistics of a department by activity, in the view by street; not linked
    '/index_department': fresh,
    // Publicity records behind one figure
    '/statistical_list': kept,
    // Publicity records: search by text and date
    '/statistical_query': kept,
    // Hundred-day campaign: twenty counts for each street or department
    '/brxd_tj': kept,
    // Hundred-day campaign: the records behind one count
    '/brxd_list': fresh,
    // Hundred-day campaign: the enterprises and communities behind one count
    '/byxc_list': fresh,
  },
} satisfies Record<string, Record<string, boolean>>

type Routes = typeof routes
/** The path of a screen: whoever opens another one doesn't compile. */
export type ScreenPath = { [Folder in keyof Routes]: keyof Routes[Folder] }[keyof Routes]
