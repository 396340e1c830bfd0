"""The third world: a waltz of ice. Its resting part stands on a chord that never quite comes home."""
from score import Part, Piece, played, up

GLITTER = "D | Dmaj7 | G | G | Em | A | D | A | D | D | G | Gmaj7 | Em | A | D | D"
TUNE = """F#5 - A5 - D6 - | C#6 - A5 - - .  | B5 - D6 - G5 -  | B5 - - - A5 G5
          E5 - G5 - B5 -  | A5 - E5 - C#5 - | D5 - F#5 - A5 - | E5 - - - - .
          F#5 - A5 - D6 - | E6 - D6 - A5 -  | B5 - D6 - G6 -  | F#6 - D6 - B5 -
          G5 - B5 - E6 -  | C#6 - A5 - E6 - | D6 - - - - -    | . . A5 - F#5 -"""
DRIFT = """mp A4 - - - - -  | - - - - - -   | B4 - - - - -  | - - - - D5 -
              B4 - - - - -  | C#5 - - - - - | D5 - - - - -  | C#5 - - - - .
              A4 - - - - -  | - - - - - -   | B4 - - - - -  | - - - - - -
              G4 - - - - -  | A4 - - - - -  | F#4 - - - - - | A4 - - - . ."""

SLOPE = "Bm | F#m | G | D | Em | Bm | G | A | Bm | F#m | G | D | Em | G | A | A"
GLIDE = """f D5 - - - C#5 B4 | C#5 - - - A4 -  | B4 - - - D5 -   | A5 - - - F#5 -
             G5 - - - F#5 E5 | F#5 - - - D5 -  | B4 - D5 - G5 -  | E5 - - - - .
             D5 - - - E5 F#5 | A5 - - - F#5 -  | B5 - - - A5 G5  | A5 - - - F#5 -
             G5 - E5 - G5 -  | B5 - - - D6 -   | C#6 - - - - -   | A5 - - - . ."""
FLAKES = """mp . . . . F#6 D6   | . . . . . .      | . . . . . .      | . . . . A6 F#6
               . . . . . .      | . . . . F#6 B5   | . . . . . .      | . . E6 - A6 -
               . . . . . .      | . . . . C#6 F#6  | . . . . . .      | . . . . D6 F#6
               . . . . . .      | . . . . . .      | . . E6 A6 C#7 -  | . . A6 E6 C#6 A5"""

CREST = "D | D | E/D | E/D | D | D | G | A | D | D | E/D | E/D | G | G | A | A7"
STILL = """mf A5 - - - - -  | - - - - F#5 - | G#5 - - - - - | - - - - B5 -
              A5 - - - - -  | - - - - D6 -  | D6 - - - B5 - | C#6 - - - - .
              A5 - - - - -  | - - - - F#5 - | G#5 - - - - - | - - - - B5 -
              B5 - - - - -  | D6 - - - B5 - | C#6 - - - - - | A5 - - - . ."""
DROPS = """mp . . . . . .    | . . A6 - F#6 - | . . . . . .    | . . B6 - G#6 -
              . . . . . .    | . . F#6 - A6 - | . . . . . .    | . . E6 - C#6 -
              . . . . . .    | . . A6 - D6 -  | . . . . . .    | . . E6 - B5 -
              . . . . . .    | . . G6 - D6 -  | . . . . . .    | . . E6 - G5 -"""

WALTZ = {"bass": "f 1 - - - . . 5 - - - . >", "harp": "mf . . + - + -", "sleigh": "x . o . o o", "triangle": "o . . . . ."}

PIECES = {
    "music-peaks": Piece(144, [
        Part(GLITTER, celesta=played("f", TUNE), violins=played("p", DRIFT), pizzicato="mp 1 . 5 . 10 .", **WALTZ),
        Part(SLOPE, panflute=GLIDE, celesta=FLAKES, violins="p + - - - - -", pizzicato="mp 1 . 5 . 10 .", **WALTZ),
        Part(CREST, violins=STILL, celesta=DROPS, harp="mp 1 5 8 10 8 5", strings="p + - - - - -", bass="f 1 - - - - -",
             cabasa="o o o o o o", sleigh="o . . . . ."),
        Part(GLITTER, celesta=played("f", TUNE), glock=played("mp", up(TUNE, 12)), panflute=DRIFT, violins="p + - - - - -",
             pizzicato="mp 1 . 5 . 10 .", shaker="o . x . x .", **WALTZ),
    ], bar=6),
}
