"""The fighter's way: five tones, a breath of wood, plucked silk, and drums that wait for their moment."""
from score import Part, Piece, closing

PATH = "Am | Am7 | Gsus | Am | C | Dsus | Gsus | Am"
TUNE = """f ~A4 - - - E5 - - D5  | E5 - - - - - G5 E5   | ~D5 - - C5 - - A4 G4  | A4 - - - - - . .
          ~C5 - - - G5 - - E5  | D5 - - - A5 - G5 -   | ~G5 - E5 D5 - C5 D5 - | A4 - - - - - . ."""
STRINGS = """mf . . . . . . . .    | . . . . A5/G5 E5 . . | . . . . . . . .       | . . A4/C5 D5/E5 A5 - E5 -
             . . . . . . . .    | . . . . . . D5/E5 G5 | . . . . . . . .       | . . E5/D5 C5/A4 G4 - A4 -"""
SPAR = "Am | C | Dsus | Am | Am | C | Gsus | Am"
CUTS = """f A4/C5 D5 E5 . D5 C5 A4 . | G4 . C5 D5 E5 - . . | D5/E5 G5 A5 . G5 D5 A4 . | C5 . A4 G4 A4 - . .
          A4/C5 D5 E5 . D5 C5 A4 . | G5 . E5 D5 C5 - E5 . | D5 . C5 D5 G5 - D5 .     | E5 . C5 . A4 - . ."""
CRY = """mp . . . . . . . .      | . . . . . . ~G5 -   | - - - - . . . .        | . . . . . . . .
         . . . . . . . .      | . . . . . . ~A5 -   | G5 - - - . . . .       | . . . . . . . ."""
STILL = "Am7 | Am7 | C | Gsus | Dsus | Am7 | Gsus | Gsus"
BREATH = """f ~E5 - - - - - - -  | D5 - C5 - A4 - - .   | ~G5 - - - - - E5 -    | D5 - - - - - . .
            ~A4 - - - D5 - - -  | E5 - - - C5 - A4 -   | ~C5 - - - D5 - - -    | G4 - - - - - . ."""
WEAVE = "mf 8 5 8 10 . 8 5 ."
DRUMS = {"taiko": "f X . . x . . x x", "block": ". . . . x . . .", "shaker": "x o o x o o x o"}

PIECES = {
    "music-stick": Piece(136, [
        Part(PATH, shakuhachi=TUNE, koto=WEAVE, bass="f 1 - - 1 - - 5 -", strings="pp + - - - - - - -", **DRUMS),
        Part(SPAR, shamisen=CUTS, koto="mf + . . + . . + .", shakuhachi=CRY, bass="f 1 . 1 1 . 1 5 .",
             strings="p + - - - - - - -", lowtom=closing(". . x . . . x .", ". x x . x x X X"), clap=". . . . x . . .",
             **DRUMS),
        Part(STILL, shakuhachi=BREATH, koto="mf 1 5 8 10 12 10 8 5", strings="p + - - - - - - -", bass="f 1 - - - - - - -",
             shaker="o . x o o . x o", taiko="mp x . . . . . . ."),
        Part(PATH, shakuhachi=TUNE, shamisen=STRINGS, koto="mf 8 5 8 10 8 5 10 8", bass="f 1 . 1 1 . 1 5 .",
             strings="p + - - - - - - -", lowtom=closing(". . x . . . x .", ". x x . x x X X"), clap=". . . . x . . .",
             **DRUMS),
    ]),
    "music-stick-home": Piece(72, [
        Part(PATH, shakuhachi=TUNE, koto="mf 1 5 8 10 12 10 8 5", strings="p + - - - - - - -", taiko="mp x . . . . . o .",
             bass="f 1 - - - - - 5 -", shaker="o . x o o . x o"),
        Part("C | Dsus | Gsus | Gsus",
             koto="f E5 - G5 - C6 - G5 E5 | D5 - A5 - G5 - D5 - | C5 - D5 - G5 - D5 C5 | D5/E5 G5/A5 C6 - D6 - - .",
             shakuhachi="mp E5 - - - - - - - | D5 - - - - - - - | C5 - - - - - D5 - | G4 - - - - - . .",
             strings="p + - - - - - - -", taiko="mp x . . . . . o .", bass="f 1 - - - - - 5 -", shaker="o . x o o . x o"),
    ]),
}
