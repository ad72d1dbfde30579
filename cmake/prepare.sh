# Sourced by run and test: installs missing packages of packages.txt, then builds.
# Usage: prepare PRESET TARGET...

root=$(cd "$(dirname "${BASH_SOURCE[0]}")/.." && pwd)

install_packages() {
    local installed missing
    installed=$(dpkg-query -W -f '${db:Status-Status} ${Package}\n' | sed -n 's/^installed //p')
    mapfile -t missing < <(grep -vxF "$installed" "$root/packages.txt")
    [ ${#missing[@]} -eq 0 ] && return
    echo "Installing ${missing[*]}" >&2
    local as_root=()
    [ "$(id -u)" -eq 0 ] || as_root=(sudo)
    "${as_root[@]}" apt-get update -q >&2
    "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -q -y "${missing[@]}" >&2
}

prepare() {
    local preset=$1 quiet=() lock made_for
    shift
    # Wait for other builds in this folder: two at a time would fail.
    mkdir -p "$root/build"
    exec {lock}> "$root/build/$preset.lock"
    flock --nonblock "$lock" || { echo "Waiting for another build in this folder." >&2; flock "$lock"; }
    install_packages
    # CMake refuses to build in a folder that was moved or copied: start again.
    made_for=$(sed -n 's/^CMAKE_HOME_DIRECTORY:INTERNAL=//p' "$root/build/$preset/CMakeCache.txt" 2> /dev/null || true)
    [ -z "$made_for" ] || [ "$made_for" -ef "$root" ] || rm -r "$root/build/$preset"
    # CMake reads the presets only here: start again after a change, too.
    if [ "$root/CMakePresets.json" -nt "$root/build/$preset/build.ninja" ]; then
        echo "The first build takes a few minutes." >&2
        (cd "$root" && cmake --fresh --preset "$preset" --log-level=WARNING >&2)
    fi
    [ -t 2 ] || quiet=(--quiet)  # at a terminal, Ninja shows its progress
    cmake --build "$root/build/$preset" --target "$@" -- "${quiet[@]}" >&2
    exec {lock}>&-
}
