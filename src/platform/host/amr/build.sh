#!/usr/bin/env bash
# Compiles amr.wasm from amr.c and the sources of two codec libraries:
#   build.sh OPENCORE_AMR VO_AMRWBENC      (folders of opencore-amr 0.1.6 and vo-amrwbenc 0.1.3)
# Needs clang, lld, wasi-libc, libclang-rt for wasm32, and binaryen.
set -euo pipefail
here=$(dirname "$(realpath "$0")")
opencore=$(realpath "$1") encoder=$(realpath "$2")
gsm=$opencore/opencore/codecs_v2/audio/gsm_amr
narrow=$gsm/amr_nb wide=$gsm/amr_wb/dec
objects=$(mktemp -d)
trap 'rm -rf "$objects"' EXIT

compile() { # FLAG... -- FILE...
  local flags=()
  while [ "$1" != -- ]; do flags+=("$1"); shift; done
  shift
  printf '%s\n' "$@" | xargs -P 8 -I{} sh -c '
    file=$1; shift
    name=$(echo "$file" | tr / _)
    exec clang --target=wasm32-wasi -Os -flto -w -fno-builtin-fprintf "$@" -c "$file" -o "$0/$name.o"
  ' "$objects" {} "${flags[@]}"
}
# The sources that a library's own Makefile names in a folder.
named() { # MAKEFILE VARIABLE FOLDER
  grep -v '^#' "$1" | grep -oE "\\($2\\)/\w+\.cpp" | sed "s#.*/#$3/#"
}

compile -- "$here/amr.c"
compile -x c -DDISABLE_AMRNB_ENCODER -I"$opencore/oscl" -I"$gsm/common/dec/include" \
  -I"$narrow/common/include" -I"$narrow/dec/include" -I"$narrow/dec/src" -I"$narrow/enc/src" -- \
  "$opencore/amrnb/wrapper.cpp" \
  $(named "$opencore/amrnb/Makefile.am" DEC_SRC_DIR "$narrow/dec/src") \
  $(named "$opencore/amrnb/Makefile.am" COMMON_SRC_DIR "$narrow/common/src")
compile -x c -I"$opencore/oscl" -I"$gsm/common/dec/include" -I"$wide/include" -I"$wide/src" -- \
  "$opencore/amrwb/wrapper.cpp" \
  $(named "$opencore/amrwb/Makefile.am" DEC_SRC_DIR "$wide/src")
compile -I"$encoder/amrwbenc/inc" -I"$encoder/common/include" -- \
  "$encoder/wrapper.c" "$encoder/common/cmnMemory.c" "$encoder"/amrwbenc/src/*.c

clang --target=wasm32-wasi -Os -flto -nostartfiles -Wl,--no-entry,--strip-all,-z,stack-size=131072 \
  -o "$objects/amr.wasm" "$objects"/*.o
wasm-opt -O3 --strip-producers "$objects/amr.wasm" -o "$here/amr.wasm"
