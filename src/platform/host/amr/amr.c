// Writes and reads whole AMR clips for the browser; build.sh compiles it to amr.wasm.
#include <stdlib.h>
#include <string.h>

// The entry points of the codec libraries: 16 kHz encoder, 16 kHz decoder, 8 kHz decoder.
void *E_IF_init(void);
int E_IF_encode(void *state, int mode, const short *sound, unsigned char *frame, int dtx);
void E_IF_exit(void *state);
void *D_IF_init(void);
void D_IF_decode(void *state, const unsigned char *frame, short *sound, int bad);
void D_IF_exit(void *state);
void *Decoder_Interface_init(void);
void Decoder_Interface_Decode(void *state, const unsigned char *frame, short *sound, int bad);
void Decoder_Interface_exit(void *state);

// The libraries report faults that cannot happen here to a console that is not there.
int fprintf(void *stream, const char *text, ...) { return 0; }

#define EXPORT(name) __attribute__((export_name(#name))) name

static const char wide[] = "#!AMR-WB\n", narrow[] = "#!AMR\n";
enum { WIDE = sizeof wide - 1, NARROW = sizeof narrow - 1 };

// Bytes of a frame after its first one, by the frame type in that one; -1: no such type.
static const signed char wide_sizes[] = {17, 23, 32, 36, 40, 46, 50, 58, 60, 5, -1, -1, -1, -1, 0, 0};
static const signed char narrow_sizes[] = {12, 13, 15, 17, 19, 20, 26, 31, 5, -1, -1, -1, -1, -1, -1, 0};

void *EXPORT(room)(int bytes) { return malloc(bytes); }

// Writes samples (16 kHz) as a clip and answers its size: 9 bytes, and 61 for every 320 samples begun.
int EXPORT(encode)(const short *sound, int count, unsigned char *clip) {
  const int best = 8; // 23.85 kbit/s
  unsigned char *end = clip + WIDE;
  memcpy(clip, wide, WIDE);
  void *state = E_IF_init();
  for (; count > 0; sound += 320, count -= 320) {
    short frame[320] = {0};
    memcpy(frame, sound, 2 * (count < 320 ? count : 320));
    end += E_IF_encode(state, best, frame, end, 0);
  }
  E_IF_exit(state);
  return end - clip;
}

// Samples a second of a clip; 0: it is none.
int EXPORT(rate)(const unsigned char *clip, int size) {
  if (size >= WIDE && !memcmp(clip, wide, WIDE)) return 16000;
  if (size >= NARROW && !memcmp(clip, narrow, NARROW)) return 8000;
  return 0;
}

// Reads a clip as far as it is whole and answers the number of samples; without `sound` it only counts.
int EXPORT(decode)(const unsigned char *clip, int size, short *sound) {
  const int is_wide = rate(clip, size) == 16000;
  const signed char *sizes = is_wide ? wide_sizes : narrow_sizes;
  const unsigned char *end = clip + size;
  void *state = !sound ? 0 : is_wide ? D_IF_init() : Decoder_Interface_init();
  int count = 0;
  clip += is_wide ? WIDE : NARROW;
  while (clip < end) {
    const int rest = sizes[*clip >> 3 & 15];
    if (rest < 0 || end - clip <= rest) break;
    if (sound) (is_wide ? D_IF_decode : Decoder_Interface_Decode)(state, clip, sound + count, 0);
    clip += 1 + rest;
    count += is_wide ? 320 : 160;
  }
  if (sound) (is_wide ? D_IF_exit : Decoder_Interface_exit)(state);
  return count;
}
