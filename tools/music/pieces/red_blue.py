"""Two heroes talk: the clarinet on the left asks, the bassoon on the right has an answer."""
from score import Part, Piece, closing

TALK = "Dm | G | Dm | G | Am | G | Am | Dm"
ASK = """f A4 D5 . F5 - . E5 D5  | B4 - D5 G5 - . . .   | . . . . . . . .        | . . . . . . . .
         C5 E5 . A5 - . G5 E5   | D5 - B4 D5 - . . .   | . . . . . . . .        | . . . . . . . ."""
ANSWER = """f . . . . . . . .    | . . . . . . . .      | F4 - E4 D4 . A3 . D4   | B3 - G3 - - . . .
            . . . . . . . .     | . . . . . . . .      | A3 C4 . E4 - . D4 C4   | D4 . A3 . D3 - . ."""
BANTER = "F | C | G | Dm | F | C | Em | A"
QUICK = """f A5 - F5 C5 - . . .  | . . . . . . . .      | G5 - D5 B4 - . . .     | . . . . . . . .
           A5 . A5 F5 . F5 C5 . | . . . . . . . .      | G5 - E5 - B4 - D5 -    | C#5 - - - E5 - - ."""
RETORT = """f . . . . . . . .    | E4 - C4 G3 - . . .   | . . . . . . . .        | F4 - D4 A3 - . . .
            . . . . . . . .     | G4 . G4 E4 . E4 C4 . | E3 - G3 - B3 - - -     | A3 - - - E3 - - ."""
TRUCE = "Dm | Am | F | C | G/B | Dm/A | Em | A"
ARM = """f A4 - - - - - D5 -   | E5 - - - - - C5 -    | A4 - - - - - F5 -      | E5 - - - - - G5 -
         D5 - - - G5 - - -     | F5 - - - D5 - - -    | B4 - - - E5 - D5 -    | C#5 - - - A4 - . ."""
IN_ARM = """f D4 - - - - - B3 - | C4 - - - - - E4 -    | F4 - - - - - A3 -      | C4 - - - - - - -
            B3 - - - D4 - - -  | A3 - - - - - F3 -    | G3 - - - B3 - - -      | A3 - - - C#4 - . ."""
# At the end both speak at once, and get on.
ASK_ON = """f A4 D5 . F5 - . E5 D5 | B4 - D5 G5 - . F5 E5 | D5 - - A4 - - F5 -    | D5 - B4 - G4 - B4 -
            C5 E5 . A5 - . G5 E5 | D5 - B4 D5 - . B4 D5 | E5 - C5 - A4 - C5 E5   | D5 . A4 . D5 - . ."""
AGREE = """mf D4 - - A3 - - - -   | G3 - - B3 - - - -    | F4 - E4 D4 . A3 . D4   | B3 - G3 - - - D4 -
           C4 - - A3 - - - -   | G3 - - B3 - - - -    | A3 C4 . E4 - . D4 C4   | D4 . A3 . D3 - . ."""

FILL = closing(". . x . . . x o", ". . x . x/x . X x")
STEPS = {"pizzicato": "mf . . + . . . + .", "bass": closing("f 1 . 5 . 1 . 5 >", "1 . 3 . 5 . 3 >"), "hat": "x o x o x o x o",
         "kick": "x . . . x . o ."}

PIECES = {
    "music-red-blue": Piece(132, [
        Part(TALK, clarinet=ASK, bassoon=ANSWER, guitar="mp . . + . . + . .", rim=". . x . . . x .", **STEPS),
        Part(BANTER, clarinet=QUICK, bassoon=RETORT, guitar="mf . . + . . + + .", strings="pp + - - - - - - -", snare=FILL,
             block=". . . . . x . x", **STEPS),
        Part(TRUCE, clarinet=ARM, bassoon=IN_ARM, harp="mp 1 5 8 10 8 5 8 5", strings="p + - - - - - - -",
             bass="mf 1 - - - - - 5 >", shaker="o x o x o x o x"),
        Part(TALK, clarinet=ASK_ON, bassoon=AGREE, marimba="mp 8 . 10 . 12 10 . 8", guitar="mf . . + . . + + .",
             strings="p + - - - - - - -", snare=FILL, tambourine=". . x . . . x .", **STEPS),
    ], swing=0.2, seats={"clarinet": -0.7, "bassoon": 0.7, "guitar": -0.3}),
    "music-red-blue-home": Piece(72, [
        Part(TALK, clarinet=ASK, bassoon=ANSWER, harp="mp 1 5 8 10 12 10 8 5", strings="p + - - - - - - -",
             bass="f 1 - - - 5 - - -", shaker="o . x o o . x o"),
        Part("Dm | Am | Em | A", clarinet="mf A4 - - - - - D5 - | E5 - - - - - C5 - | B4 - - - E5 - D5 - | C#5 - - - A4 - . .",
             bassoon="mf D4 - - - - - B3 - | C4 - - - A3 - - - | G3 - - - B3 - - - | A3 - - - C#4 - . .",
             harp="mp 1 5 8 10 12 10 8 5", strings="p + - - - - - - -", bass="f 1 - - - 5 - - -", triangle="o . . . . . . .",
             shaker="o . x o o . x o"),
    ], seats={"clarinet": -0.6, "bassoon": 0.6}),
}
