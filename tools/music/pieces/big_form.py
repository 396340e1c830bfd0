"""The hero is a giant for half a minute: a tuba strides, a piccolo scurries out of its way."""
from score import Part, Piece, closing, played, up

STRIDE = "C | F | G | C | Am | Dm | G | C"
BOOTS = """f C3 . E3 . G3 - E3 C3  | F3 . A3 . C4 - A3 F3 | G3 . F3 E3 D3 . B2 .  | C3 . G2 . C3 - . .
           A2 . C3 . E3 - C3 A2  | D3 . F3 . A3 - F3 D3 | G3 . A3 . B3 . G3 .   | C4 . G3 . C3 - . ."""
SQUEAKS = """mf . . . . . . . .    | . . . . . . . .      | . . . . . . . .       | . . . . . E6/F6 G6 .
             . . . . . . . .    | . . . . . . . .      | . . . . . . G6/A6 B6  | . . . . . G6 C7 ."""
SCURRY = """ff E6 . G6 . E6/F6 E6 C6 . | A5 C6 F6 . C6 - A5 .  | D6 . G6/F6 D6 B5 . D6 . | E6 - C6 - - . . .
            E6 . G6 . A6/G6 E6 C6 . | D6 F6 A6 . F6 - D6 .  | G6 . F6 . D6/E6 F6 D6 B5 | C6 . G6 . C7 - . ."""
MARCH = {"snare": closing("x . x/o o x . X x/o", "x . x/o o x/x x/x X x"), "bass": "f 1 . 5 . 1 . 5 .",
         "hat": "o x o x o x o x", "kick": "X . . . X . . .", "crash": "x" + " ." * 63}

PIECES = {
    "music-big-form": Piece(128, [
        Part(STRIDE, tuba=BOOTS, bassoon=played("mp", up(BOOTS, 12)), piccolo=SQUEAKS, horns="f . . + . . . + .",
             basses="mp 1 . . . 5 . . .", timpani="mp 1 . . . 5 . . .", **MARCH),
        Part(STRIDE, piccolo=SCURRY, tuba="f 1 . 5, . 1 . 5, .", horns="f . . + . . . + .", xylophone="ff . 8 . 10 . 8 . 10",
             clarinet="mp 8 - - - 5 - - -", timpani="mp 1 . . . 5 . . .", tambourine=". . x . . . x .", **MARCH),
    ]),
}
