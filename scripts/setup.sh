# Shared by ./play, ./check and ./playtest: installs what is missing and builds. Sourced, from the top folder.

install_missing_packages() {
    local wanted missing
    wanted=$(grep -v '^#' packages.txt)
    missing=$(comm -23 <(sort <<<"$wanted") <(dpkg-query -W -f '${db:Status-Status} ${Package}\n' 2>/dev/null | sed -n 's/^installed //p' | sort -u))
    [ -z "$missing" ] && return
    local as_root=()
    if [ "$(id -u)" != 0 ]; then
        as_root=(sudo)
        echo "Gulpix needs some packages; sudo may ask for your password."
    fi
    echo "Installing:" $missing
    # Its output matters only when it fails.
    local log
    log=$(mktemp)
    if ! { "${as_root[@]}" apt-get update -q &&
           "${as_root[@]}" env DEBIAN_FRONTEND=noninteractive apt-get install -q -y --no-install-recommends $missing; } >"$log" 2>&1; then
        tail -n 20 "$log"
        rm -f "$log"
        echo "The packages could not be installed." >&2
        exit 1
    fi
    rm -f "$log"
}

# build PRESET TARGET...
build() {
    local preset=$1 folder=build
    shift
    [ "$preset" = release ] || folder=build/$preset
    local log
    log=$(mktemp)
    if ! { [ -f "$folder/build.ninja" ] || cmake --preset "$preset" >"$log" 2>&1; } ||
       ! ninja -C "$folder" "$@" 2>&1 | tee "$log" | show_progress; then
        grep -v '^\[' "$log" | tail -n 60
        rm -f "$log"
        echo "The build failed." >&2
        exit 1
    fi
    rm -f "$log"
}

# Where somebody watches, one line tells how far it is.
show_progress() {
    [ -t 1 ] || exec cat >/dev/null
    sed -un 's|^\[\([0-9]*\)/\([0-9]*\)\].*|\1 \2|p' | while read -r done all; do
        printf '\rBuilding: %d of %d' "$done" "$all"
    done
    printf '\r\033[K'
}
