"""The second world: a plaint over hand drums, with the half tone above the key note that closes each phrase."""
from score import Part, Piece, closing

HEAT = "Em | F | Em | Dm Em | Em | Dm | F | Em"
PLAINT = """f ~E5 - - B4 - - C5 D5 | C5 - - A4 - - F5 -   | E5 - D5/C5 B4 - - G4 A4 | A4 - F4 - B4 - - .
            ~E5 - - B4 - - C5 D5   | D5 - - A4 - - F4 G4  | A4 - C5 - F5 - - -     | E5 - - - - - . ."""
TURNED = """f ~E5 - F5/E5 B4 - - C5 D5 | C5 - D5/C5 A4 - - F5 - | E5 F5/E5 D5/C5 B4 - - G4 A4 | A4 - F4 A4 B4 - - .
            ~E5 - F5/E5 B4 - - C5 D5   | D5 - E5/D5 A4 - - F4 G4 | A4 - C5 D5 F5 - - -      | E5 - - - - - . ."""
UNDER = """mp G4 - - - - - - -     | A4 - - - - - C5 -    | B4 - - G4 - - E4 -     | F4 - D4 - G4 - - .
           G4 - - - - - - -        | F4 - - - - - D4 -    | F4 - - - A4 - - -      | G4 - - - B4 - . ."""

RIDGE = "C | G | Am | Em | C | G | F | E"
RIDE = """f G5 . G5 E5 - - C5 D5  | D5 - - B4 - - . .    | C5 . C5 E5 - - D5 C5   | B4 - - G4 - - . .
          G5 . G5 E5 - - G5 A5    | B5 - - G5 - - D5 -   | C5 . A4 C5 - - F5 -    | E5 - - - B4 - . ."""
FALL = """mp E4 - - - - - - -      | D4 - - - - - - -     | C4 - - - - - - -       | B3 - - - - - - -
          E4 - - - - - - -        | D4 - - - - - - -     | C4 - - - - - - -       | B3 - - - - - G#3 -"""
CALLS = """mp . . . . . . . .      | . . . . . G5/A5 B5 - | . . . . . . . .        | . . . . . B4/D5 E5 -
           . . . . . . . .        | . . . . . . . .      | . . . . . . . .        | . . . . . B4 G#4 ."""

SHADE = "Am | Em | F | C | Dm | Am | F | E"
ALONE = """f ~E5 - - - - - D5 C5  | B4 - - - - - . .     | A4 - - - C5 - F5 -     | E5 - - - - - . .
           ~F5 - - - - - E5 D5    | E5 - - - C5 - A4 -   | C5 - - - A4 - - -      | G#4 - - - B4 - . ."""

HANDS = {"lowconga": "x . . x . . o .", "conga": ". o . . o . X .", "slap": ". . x . . o . x", "shaker": "o x o o x o x o"}
CLAP = closing(". . . x . . x .", ". . . x . x x x")
WALK = closing("f 1 - . 1 - . 5 >", "1 - 5 1 - 5 8 >")

PIECES = {
    "music-canyon": Piece(112, [
        Part(HEAT, oboe=PLAINT, guitar="mf + . . + . . + .", bass=WALK, strings="pp + - - - - - - -",
             tambourine=". . . . x . . .", **HANDS),
        Part(HEAT, muted=TURNED, oboe=UNDER, guitar="mf 1 5 8 10 8 5 10 8", bass=WALK, strings="p + - - - - - - -",
             tambourine="x o o x o o x o", clap=CLAP, **HANDS),
        Part(RIDGE, muted=RIDE, cello=FALL, oboe=CALLS, guitar="mf + . + + . + + .", bass=WALK, strings="pp + - - - - - - -",
             tambourine="x o o x o o x o", clap=CLAP, **HANDS),
        Part(SHADE, oboe=ALONE, guitar="mf 1 5 8 10 8 5 8 5", cello="mp 1 - - - - - 5 -", bass="f 1 - - - - - 5 >",
             strings="p + - - - - - - -", shaker="o x o o x o o o", triangle="o . . . . . . ."),
        Part(HEAT, oboe=TURNED, muted=UNDER, guitar="mf + . . + 8 10 + .", bass=WALK, strings="p + - - - - - - -",
             tambourine="x o o x o o x o", clap=CLAP, **HANDS),
    ]),
}
