// What the backend tells about owners' votes.

/** 1 agrees, 2 disagrees, 3 abstains. */
export type VoteChoice = 1 | 2 | 3

/** The votes that a unit has held in some period. */
export interface VoteCount {
  id: number
  title: string
  count?: number | null
}

export interface VoteRow {
  id: number
  /** Its kind in words. */
  name?: string
  title?: string
  /** 0 has yet to begin, 1 goes on, 2 has ended. */
  isOverTime: number
  /** The residential community that holds it. */
  xqName: string
  startTime?: string | null
  endTime?: string | null
}

// --- Owners ---

/** An owner in the register of a vote. */
export interface VoteOwner {
  /** A flat without a voter has none. */
  id: number | null
  voteCheckBaseId: number
  building: string
  floor: number | string
  room: number | string
  property: string
  phone: string
  /** Corrected: 0 never, 1 online, 2 on paper. */
  modifyType: number
}

/** What an owner has answered to one of the questions. */
export interface OwnerAnswer
  extends Pick<VoteOwner, 'floor' | 'room' | 'property'>, Partial<Pick<VoteOwner, 'building'>> {
  phone?: string | null
  check_type: VoteChoice
  vote_time: string
}

/** Owners whose vote papers have yet to be photographed. */
export interface MissingPapers {
  title?: string | null
  list: { property: string; vpodrId: number }[]
}

export interface OwnerVote {
  title: string
  /** 3: there is nothing to choose, who votes agrees. */
  typeId: number
  votePlotOwnerDetail?: (VoteOwner & { idCard: string }) | null
  voteResult?: { name: string; result: string }[] | null
}

/** Votes on paper that were imported together. */
export interface VoteBatch {
  title?: string | null
  voteType?: string | null
  method?: string | null
  time?: string | null
}

// --- Results ---

/** Owners and their square metres, for each answer to a question. */
export interface QuestionResult {
  id: number
  name: string
  countOne?: number | null
  structure?: number | null
  countTwo?: number | null
  structureTwo?: number | null
  countThree?: number | null
  structureThree?: number | null
}

/** What is announced of a vote. */
export interface Announcement {
  /** Who announces it, and whom to call about it. */
  dwName?: string | null
  dwPhone?: string | null
  /** Ballots that were handed out. */
  countAuth?: number | null
  voteCheckMainVo?: {
    /** The residential community. */
    unitName?: string | null
    name?: string | null
    voteStartDate?: string | null
    voteEndDate?: string | null
    cause?: string | null
    /** The street that supervises it. */
    streetName?: string | null
  } | null
  voteCheckBase?: {
    title?: string | null
    /** 1: it has several questions, which are named. */
    voteTypeDictId?: number | null
    /** Since when it is announced. */
    resultPublicityGenerationTime?: string | null
    ballotCounter?: string | null
    mainBallotCounter?: string | null
    scrutineer?: string | null
    mainScrutineer?: string | null
  } | null
  /** All owners and their square metres. */
  residentialTotal?: { area?: number | null; num?: number | null } | null
  /** Ballots that were made. */
  groupTotal?: { num?: number | null } | null
  /** Ballots that came back, and the square metres of who voted. */
  voteTotalNumMap?: { participationTicket?: number | null; structure?: number | null } | null
  voteResultList?: QuestionResult[] | null
}

/** How far a vote is, for the short table. */
export interface VoteFigures {
  /** Households and square metres. */
  APA?: { Number?: number | null; areaOfStructure?: number | null } | null
  voteTotalNumMap?: {
    countUser?: number | null
    participationTicket?: number | null
    noParticipation?: number | null
  } | null
  queryVoteCountInfo?: {
    participationTicket?: number | null
    yes?: number | null
    noo?: number | null
    give?: number | null
  } | null
  AvgMap?: {
    participationTicket?: number | null
    countUserPercentage?: string | null
    structurePercentage?: string | null
  } | null
  CandidateVoteCondition?: { maps?: AgreedQuestion[] | null } | null
}

/** Who agreed to a question: ballots and square metres, each with its share of those that took part. */
export interface AgreedQuestion {
  id: number
  name: string
  countOne?: number | null
  votePercentag?: number | null
  structure?: number | null
  structurePercentag?: number | null
}
