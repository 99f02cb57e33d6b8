/** The content of a file as base64. */
export function base64(file: Blob): Promise<string> {
  return new Promise((resolve, reject) => {
    const reader = new FileReader()
    reader.onload = () => resolve(String(reader.result).split(',')[1] ?? '')
    reader.onerror = () => reject(new Error(`读写出现异常: ${reader.error?.message}`))
    reader.readAsDataURL(file)
  })
}
