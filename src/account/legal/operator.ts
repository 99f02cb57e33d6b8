// Who runs the service, as the legal texts name it. SAMPLE DATA: the operator replaces every value.

export const operator = {
  name: 'Orvanta示例运营单位',
  department: '个人信息保护办公室（示例）',
  address: '示例市示例区示例路1号',
  postcode: '000000',
  email: 'privacy@orvanta.example',

  /** How long before its end the service is announced to stop. */
  noticeDays: 30,
  /** How long after its end personal information is deleted or anonymised. */
  deletionDays: 30,
  /** How soon the operator answers a request about personal information. */
  answerDays: 15,
}
