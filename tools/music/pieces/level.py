"""The first world: a tune that hops up and trots down. At home it goes at half its speed."""
from score import Part, Piece, closing, played, up

HOP = "G | Em | Am | D | G | Em | Am D | G"
TUNE = """B4 . D5 G5 - . D5 . | E5 - D5 B4 - . . .     | C5 . E5 A5 - . E5 .    | F#5 - E5 D5 - . . .
          B4 . D5 G5 - . D5 . | E5 - D5 B5 - . G5 .    | A5 . G5 E5 - D5 F#5 .  | G5 - - - . . D5 ."""
RUNNING = """f B4 C5 D5 G5 - - D5 . | E5 - D5 B4 - - G4 A4 | C5 D5 E5 A5 - - E5 . | F#5 G5/F#5 E5 D5 - - . A4
          B4 C5 D5 G5 - - D5 .   | E5 - D5 B5 - A5 G5 . | A5 . G5 E5 - D5 F#5 - | G5 - - - - . . ."""
BELOW = """mp D4 - - - - - E4 F#4  | G4 - - - - - . .     | E4 - - - - - F#4 G4   | A4 - - - - - . .
          G4 - - - - - F#4 -    | E4 - - - - - - -     | C4 - - E4 F#4 - A4 -  | B4 - - - - - . ."""
ECHO = """mp . . . . . . . .     | . . . . . G5 B5 .     | . . . . . . . .       | . . . . . F#5 A5 .
          . . . . . . . .       | . . . . . . . .       | . . . . . . . .       | . . B5 D6 . G6 . ."""

STROLL = "C | G/B | Am | Em | C | G/B | A7 | D"
SONG = """E5 - - G5 - - E5 D5   | D5 - - B4 - - G4 .    | C5 - - E5 - - C5 B4   | B4 - - G4 - - . .
          E5 - - G5 - - A5 G5   | G5 - - D5 - - B4 D5   | C#5 - E5 - A5 - G5 E5 | F#5 - - - D5 - . ."""
SPARKS = """p . . . . G5 . C6 .   | . . . . . . D6 B5     | . . . . E5 . A5 .     | . . . . . . B5 G5
          . . . . G5 . C6 .     | . . . . . . . .       | . . . . . . . .       | . . . . . A5 D6 F#6"""

REST = "Em | Bm | C | G | Am | Em/G | C | D"
HIGH = """f G5 - - - - - F#5 E5 | F#5 - - - - - D5 -   | E5 - - - G5 - E5 -    | D5 - - - - - . .
          C5 - - - - - D5 E5    | G5 - - - - - B5 -     | A5 - G5 - E5 - G5 -   | F#5 - - - - - . ."""
LOW = """mp B4 - - - - - - -    | B4 - - - D4 - F#4 -   | G4 - - - - - C5 -     | B4 - - - G4 - . .
          E4 - - - - - - -      | B4 - - - - - G4 -     | E4 - - - C5 - - -     | A4 - - - - - . ."""
WAKING = """mp . . . . . . . .    | . . . . . G5 F#5 E5   | E5 - - - - - - -      | A5 - - - - - . .
            G5 - - - - - - -      | G5 - - - - - - -      | C5 - - - D5 - - -     | B4 - - - - - . ."""

BASS = closing("f 1 - . 5 - . 1 >", "1 - 3 - 5 - 3 >")
CHOPS = "mp . . + . . + + ."
SHAKER, KICK, SNARE = "o x o x o x o x", "x . . o . . x .", ". . x . . . x ."
FILL = closing(SNARE, ". . x . o x X x")
ENGINE = {"guitar": CHOPS, "bass": BASS, "shaker": SHAKER, "kick": KICK}

PIECES = {
    "music-level": Piece(128, [
        Part(HOP, marimba=played("f", TUNE), rim=SNARE, **ENGINE),
        Part(HOP, flute=RUNNING, clarinet=BELOW, glock=ECHO, snare=FILL, **ENGINE),
        Part(STROLL, clarinet=played("f", SONG), marimba=SPARKS, strings="p + - - - - - - -", snare=FILL, **ENGINE),
        Part(HOP, flute=RUNNING, marimba=played("mp", up(RUNNING, -12)), clarinet=BELOW, glock=ECHO,
             strings="p + - - - - - - -", snare=FILL, **ENGINE),
        Part(REST, flute=HIGH, clarinet=LOW, harp="mp 1 5 8 10 12 10 8 5", strings="p + - - - - - - -",
             bass="mp 1 - - - 5 - 1 >", triangle="o . . . . . . ."),
        Part(HOP, marimba=played("f", TUNE), glock=played("p", up(TUNE, 12)), clarinet=BELOW, tambourine=SNARE, rim=FILL,
             **ENGINE),
    ], swing=0.12),
    "music-home": Piece(64, [
        Part(HOP, musicbox=played("f", TUNE).replace(".", "-"), flute=WAKING, bass="f 1 - - - 5 - - -", pizzicato="mp 1 . 5 . 8 . 5 .",
             shaker="o . o . o . o .", celesta="p 8 . 10 . 12 . 10 .", strings="p + - - - - - - -"),
        Part(STROLL, flute=played("f", SONG), musicbox="mp 1 5 8 10 12 10 8 5", bass="f 1 - - - 5 - 1 >",
             pizzicato="mp 1 . . 5 . . 8 .", shaker="o . o o o . o o", strings="p + - - - - - - -", triangle="o . . . . . . ."),
    ]),
}
