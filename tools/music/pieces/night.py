"""The fourth world: a lullaby with its eyes open. Hardly a drum, long tones, room between them."""
from score import Part, Piece

MOON = "Am7 | Fmaj7 | Dm7 | Em7 | Am7 | Fmaj7 C/E | Dm7 Em7 | Am"
TUNE = """f E5 - - - F5 E5 C5 - | A4 - - - - - C5 -     | D5 - - - E5 D5 A4 -   | B4 - - - - - . .
          E5 - - - F5 E5 C5 - | A5 - - - G5 - E5 -    | F5 - E5 D5 B4 - D5 -  | C5 - - B4 A4 - - ."""
FAR = """mp C4 - - - - - - -   | A3 - - - - - C4 -     | F4 - - - - - - -      | E4 - - - D4 - B3 -
         C4 - - - - - - -     | E4 - - - - - C4 -     | A3 - - - G3 - - -     | A3 - - - - - . ."""
CLOUDS = "Fmaj7 | G | Em7 | Am7 | F | G | Esus | E"
BOW = """f A3 - - C4 - - E4 -  | D4 - - B3 - - G3 -    | B3 - - D4 - - G4 -    | E4 - - - C4 - A3 -
         A3 - - C4 - - F4 -   | G4 - - - D4 - B3 -    | A3 - - - B3 - E4 -    | G#3 - - - B3 - . ."""
STARS = """mp . . . . E6 - C6 -  | . . . . . . . .       | . . . . B5 - D6 -     | . . . . . . . .
           . . . . A5 - C6 -  | . . . . . . . .       | . . . . B5 - E6 -     | . . B5 - G#5 - E5 -"""
GLIMMER = """p . . . . . . . .   | . . . . . . E6 C6 | . . . . . . . .   | . . . . D6 - B5 -
             . . . . . . . .   | . . . . . . . .   | . . . . . . . .   | . . . . E6 C6 A5 -"""

PIECES = {
    "music-night": Piece(72, [
        Part(MOON, vibes=TUNE, harp="mp 1, 5, 1 3 5 3 1 5,", pad="p + - - - - - - -", violins="pp + - - - - - - -",
             glock=GLIMMER, bass="f 1 - - - - - 5 -", cabasa="o . o . o . o o"),
        Part(CLOUDS, cello=BOW, celesta=STARS, harp="mp 1 5 10 12 14 12 10 5", pad="p + - - - - - - -",
             violins="pp + - - - - - - -", bass="f 1 - - - 5 - - -", triangle="o . . . . . . .", cabasa="o . o . o . o o"),
        Part(MOON, vibes=TUNE, cello=FAR, harp="mp 1, 5, 1 3 5 3 1 5,", pad="p + - - - - - - -", violins="pp + - - - - - - -",
             bass="f 1 - - 1 - - 5 -", cabasa="o . o . o . o o", triangle="o . . . . . . .", rim=". . . . o . . ."),
    ], swing=0.1, kit=40),
}
