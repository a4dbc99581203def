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

# build TARGET...
build() {
    [ -f build/build.ninja ] || cmake --preset release >build-setup.log 2>&1 || { cat build-setup.log; exit 1; }
    rm -f build-setup.log
    local log
    log=$(mktemp)
    if ! ninja -C build "$@" >"$log" 2>&1; then
        grep -v '^\[' "$log" | tail -n 60
        rm -f "$log"
        echo "The build failed." >&2
        exit 1
    fi
    rm -f "$log"
}
