"""The fights. Low strings run on under everything; the brass has the word."""
from score import Part, Piece, closing, played, up

# One giant: a theme that creeps down by half tones.
THREAT = "Em | Em | C | D | Em | Em | F | B7"
STRIDE = """f E4 - - B4 - - Bb4 -  | A4 - - G4 - F#4 E4 -  | C5 - - G4 - - E4 -     | F#4 - - A4 - - - .
            E4 - - B4 - - Bb4 -    | A4 - - G4 - B4 E5 -   | F5 - - C5 - - A4 -     | D#5 - - - B4 - F#4 -"""
CREEP = "Am | Em | F | Em | Am | C | F#m | B7"
LURK = """f . . A4 - C5 - E5 -   | D#5 - E5 - B4 - - .    | . . A4 - C5 - F5 -     | D#5 - E5 - G4 - - .
          . . A4 - C5 - E5 -     | G5 - - - E5 - C5 -     | C#5 - - - A4 - C#5 -   | D#5 - - - F#5 - A5 -"""
CHARGE = "C | D | Em | Em | C | D | B7 | B7"
ATTACK = """f E5 . E5 G5 - - E5 -  | F#5 . F#5 A5 - - F#5 - | G5 - - B5 - - A5 G5    | E5 - - B4 - - . .
            E5 . E5 G5 - - E5 -    | F#5 . F#5 A5 - - F#5 - | B5 - A5 - F#5 - D#5 -  | B4 - D#5 - F#5 - - ."""
RUN = closing("f 1 1 8 1 5 1 8 >", "1 1 8 1 3 3 5 >")
DRIVE = {"basses": RUN, "bass": RUN, "cello": "mf 1 1 8 1 5 1 8 >", "kick": "X . . x . . x .",
         "snare": closing(". . X . . o X o", ". . X . x/x x X/x X"), "hat": "x o x o x o x o"}
RATTLE = "f 8 . 8/10 8 . 5 8/10 12"
ONCE, TWICE = "x" + " ." * 63, "x" + " ." * 31  # in a part

# Two heroes: horns on the left call, trombones on the right throw it back.
DUEL = "Dm | Dm | Bb | C | Dm | Dm | Gm | A"
CALL = """f A4 D5 . F5 - . E5 D5 | D5 - A4 - - - . .      | . . . . . . . .        | . . . . . . . .
          A4 D5 . F5 - . E5 D5   | D5 - A4 - F4 - . .     | . . . . . . . .        | . . . . . . . ."""
THROW = """f . . . . . . . .     | . . . . . . . .        | F4 . D4 Bb3 - . D4 F4  | E4 - C4 - - - . .
           . . . . . . . .       | . . . . . . . .        | G4 . D4 Bb3 - . D4 G4  | E4 - C#4 - A3 - . ."""
CIRCLE = "Gm | Dm | Gm | Dm | Bb | C | A | A"
LEFT = """f Bb4 - D5 - - - C5 Bb4 | A4 - - D5 - - . .      | Bb4 - D5 - - - E5 F5   | F5 - - D5 - - . .
          D5 - - F5 - - D5 Bb4   | E5 - - C5 - - E5 -     | C#5 - E5 - - - C#5 -   | A4 - - - C#5 - E5 -"""
RIGHT = """f G3 - - - Bb3 - - -  | F4 - - - D4 - A3 -     | G3 - - - Bb3 - D4 -    | A3 - - - F3 - - -
           Bb3 - - - D4 - F4 -   | G4 - - - E4 - C4 -     | A3 - - - E4 - - -      | C#4 - - - A3 - - -"""

# The fighter: five tones, drums as tall as a house.
ARENA = "Am | Am7 | Gsus | Am | C | Dsus | Gsus | Am"
BLADE = """f ~A4 A4 . C5 D5 - E5 - | G5 - E5 D5 - C5 A4 .  | ~D5 D5 . C5 D5 - G5 -  | E5 - D5 C5 A4 - - .
           ~C5 C5 . D5 E5 - G5 - | A5 - G5 - D5 - - .     | ~G5 G5 . D5 C5 - D5 -  | A4 - C5 - A4 - - ."""
STANCE = "Am | Am | C | C | Dsus | Dsus | Gsus | Gsus"
GLARE = """f ~E5 - - - - - - -   | D5 - C5 - A4 - - .     | ~G5 - - - - - - -      | E5 - D5 - C5 - - .
           ~A5 - - - - - - -     | G5 - - - D5 - - .      | ~C5 - - - D5 - G5 -    | D5 - - - - - . ."""
HAMMER = {"basses": "f 1 1 . 1 1 . 8 5", "bass": "f 1 1 . 1 1 . 8 5", "cello": "mf 1 1 . 1 1 . 8 5",
          "taiko": "f X . x x . X x x", "lowtom": closing("X . . x . . x .", "X . x X . x X X"), "shaker": "x o o x o o x o",
          "block": ". . x . . . x x"}

PIECES = {
    "music-boss": Piece(144, [
        Part(THREAT, brass=STRIDE, timpani="mf 1 . . 1 . . 5 .", tremolo="p + - - - - - - -", **DRIVE),
        Part(THREAT, brass=STRIDE, horns=played("mp", up(STRIDE, -12)), xylophone=RATTLE,
             trumpet="mp . . . . . . + .", timpani="mf 1 . . 1 . . 5 5", tremolo="mp + - - - - - - -", crash=ONCE,
             **DRIVE),
        Part(CREEP, muted=LURK, xylophone=played("ff", up(LURK, 12)), basses="f 1 1 8 1 5 1 8 >", bass="f 1 1 8 1 5 1 8 >",
             cello="mp 1 1 8 1 5 1 8 >", tremolo="mp + - - - - - - -", timpani="p 1 . . . . . . .", hat="x o x x o x x o",
             cabasa="x o o x o o x o", rim=". . . . x . . ."),
        Part(CHARGE, trumpet=ATTACK, horns="mf + - - + - - + -", xylophone=RATTLE, timpani="f 1 . . 1 . . 5 5",
             tremolo="mp + - - - - - - -", crash=TWICE, **DRIVE),
    ]),
    "music-red-blue-boss": Piece(152, [
        Part(DUEL, horns=CALL, trombone=THROW, timpani="mf 1 . . 1 . . 5 .", tremolo="p + - - - - - - -", **DRIVE),
        Part(DUEL, horns=CALL, trombone=THROW, xylophone=RATTLE, trumpet="mp . . + . . . + .", timpani="mf 1 . . 1 . . 5 5",
             tremolo="mp + - - - - - - -", crash=ONCE, **DRIVE),
        Part(CIRCLE, horns=LEFT, trombone=RIGHT, basses="f 1 1 8 1 5 1 8 >", bass="f 1 1 8 1 5 1 8 >",
             cello="mp 1 1 8 1 5 1 8 >", tremolo="p + - - - - - - -", timpani="p 1 . . . . . . .", hat="x o x x o x x o",
             cabasa="x o o x o o x o", rim=". . . . x . . ."),
        Part(DUEL, horns=CALL, trombone=THROW, trumpet=played("mf", CALL), brass=played("mp", THROW), xylophone=RATTLE,
             timpani="f 1 . . 1 . . 5 5", tremolo="mp + - - - - - - -", crash=TWICE, **DRIVE),
    ], seats={"horns": -0.7, "trumpet": -0.6, "trombone": 0.7, "brass": 0.6}),
    "music-stick-boss": Piece(160, [
        Part(ARENA, shamisen=BLADE, horns="mp 1 - - - - - 5 -", tremolo="p + - - - - - - -", **HAMMER),
        Part(ARENA, shakuhachi=BLADE, shamisen=played("mf", BLADE), koto="mp 8 5 8 10 8 5 8 10", horns="mp + - - - - - - -",
             crash=ONCE, hat="x o x o x o x o", **HAMMER),
        Part(STANCE, shakuhachi=GLARE, koto="mf 1 5 8 10 8 5 8 5", tremolo="mp + - - - - - - -", basses="f 1 1 . 1 1 . 8 5",
             bass="f 1 1 . 1 1 . 8 5", taiko="mp X . . x . . x .", block=". . . . x . . .", shaker="x o o x o o x o"),
        Part(ARENA, brass=played("f", BLADE), shamisen=played("f", BLADE), koto="mf 8 5 8 10 8 5 8 10",
             horns="mf + - - - - - - -", tremolo="mp + - - - - - - -", crash=TWICE, hat="x o x o x o x o", **HAMMER),
    ]),
}
