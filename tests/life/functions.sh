# For the lives beside this file. $folder has the save and gets the pictures; $plinto is the game.
game() { "$plinto" --save "$folder/save.json" --shots "$folder" "$@"; }
script() { game --script "tests/life/$1.txt"; }
later() {  # SECONDS SCRIPT
  awk -v by="$1" '/^[0-9]/ {$1 += by; print}' "tests/life/$2.txt"
}
level() {  # NAME [SCRIPT [SECONDS]]: to its door by the recorded way, then on with the script
  local way=tests/ways/$1.txt
  local end=$(tail -1 "$way" | cut -d. -f1)
  { cat "$way"; [ $# = 1 ] || later $((end + 1)) "$2"; } >"$folder/$1.txt"
  game --start "level-$1" --script "$folder/$1.txt" --seconds $((end + ${3:-25}))
}
question() {  # NAME SCRIPT: up to where the level's recorded way waits until nobody asks any more, then on with the script
  awk '$1 > last + 10 {exit} {last = $1; print}' "tests/ways/$1.txt" >"$folder/$2.txt"
  local end=$(tail -1 "$folder/$2.txt" | cut -d. -f1)
  later $((end + 1)) "$2" >>"$folder/$2.txt"
  game --start "level-$1" --script "$folder/$2.txt"
}
reached() {  # LINE…: of the save
  for line in "$@"; do
    grep -q "$line" "$folder/save.json" || { echo "the save lacks $line" >&2 && exit 1; }
  done
}
