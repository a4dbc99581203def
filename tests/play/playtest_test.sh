#!/usr/bin/env bash
# The scripted player itself:  playtest_test.sh PLAYTEST
set -euo pipefail
playtest=$1
folder=$(mktemp -d)
trap 'rm -rf "$folder"' EXIT

fail() {
    echo "$1"
    exit 1
}

# The same seed plays the same game. Only how long the machine took for it may differ.
for turn in 1 2; do
    cat >"$folder/script" <<END
size 360 640
start samples/yard
steer 90 5
steer 200 7
dump $folder/yard$turn
quit
start
wait until text "Tap to play" 10
wait 3
tap "Tap to play"
steer 0 4
steer 90 4
dump $folder/round$turn
END
    "$playtest" "$folder/script"
done
for what in yard round; do
    diff <(grep -v cpuMs "$folder/${what}1") <(grep -v cpuMs "$folder/${what}2") || fail "the same seed played two games"
done

# What a player has saved before can be said in the script.
printf 'notch 0 0 0 40\npreference Language de\nwait until text "Tippen & los!" 10\n' >"$folder/script"
"$playtest" "$folder/script" || fail "the game didn't start with the preference"

# The example of the README plays to its end.
readme=$(dirname "$0")/../../README.md
sed -n '/^size 720 1280$/,/^shot /p' "$readme" | sed "s|shot |shot $folder/|" >"$folder/script"
"$playtest" "$folder/script" && [ -s "$folder/farm.png" ] || fail "the README's example failed"

# A line that can't be done ends the run, and says where and why.
refuses() {  # LINE REASON
    local line=$1 reason=$2 said
    printf 'start samples/interface\nwait 1\n%s\nwait 1\n' "$line" >"$folder/script"
    said=$("$playtest" "$folder/script" 2>&1) && fail "\"$line\" was accepted"
    [ "$said" = "line 3: $line"$'\n'"  $reason" ] || fail "\"$line\" ended with: $said"
}
refuses 'tap #Woolly' 'the button #Woolly is covered'
refuses 'tap #Scheune' 'the button #Scheune is disabled'
refuses 'tap "Nobody"' "the button Nobody isn't there"
refuses 'expect buttons.Go.enabled == false' 'it is true, not == false'
refuses 'expect buttons.Gone.enabled == true' 'there is no buttons.Gone.enabled'
refuses 'wait until text "Nobody" 1' "it didn't come within 1 s"
refuses 'steer 90' 'something is missing at the end of the line'
refuses 'size wide 100' 'wide is no number'
refuses 'jump' 'there is no command "jump"'
