"""What rings out when something good happens, and the phrases at the end of a fight or a game.

The small ones keep to G A B D E, which every world's music has too.
"""
from score import Part, Piece

OFTEN, USUAL, RARE = -27, -23.5, -20


def chime(seconds, tempo, loudness, chords="G", **lines):
    return Piece(tempo, [Part(chords, **lines)], seconds=seconds, loudness=loudness)


PIECES = {
    "collect-coin": chime(0.7, 200, OFTEN, "Em", glock="mf B5/E6 - - - . . . .", celesta="f B5/E6 - - - . . . ."),
    "collect-coin-2": chime(0.7, 200, OFTEN, "Em", glock="mf A5/D6 - - - . . . .", celesta="f A5/D6 - - - . . . ."),
    "collect-star": chime(1.1, 200, USUAL, celesta="f G5/B5 D6/G6 - - - - . .", glock="mp . . G6 - B6 - . .",
                          harp="mf G4/D5 G5/B5 - - - - . ."),
    "checkpoint": chime(1.3, 190, USUAL, celesta="f D5 G5 A5/D6 - - - - .", harp="f G3/D4 B4 D5 - - - - .",
                        glock="p . . . D6 - - - ."),
    "key": chime(1, 200, USUAL, "Asus", glock="f A5/D6 E6/A6 - - - . . .", celesta="mf A4/D5 E5/A5 - - - . . ."),
    "bonus": chime(1.5, 200, USUAL, celesta="f G5/B5 D6 B5/D6 G6 - - - -", harp="f G3/D4 G4/B4 D5/G5 B5 - - - -",
                   glock="mf . . . G6 - D7 - -"),
    "rescued": chime(1.5, 180, USUAL, "Em", celesta="f E5/G5 B5 G5/B5 E6 - - - -", harp="mf E4/B4 E5 G5 B5 - - - -",
                     glock="mp . . . B6 - E6 - -"),
    "lamp": chime(2.4, 150, RARE, harp="f G3/B3/D4 G4/B4/D5 G5/B5 D6 - - - -", celesta="f . . . G6/D6 B5/D6 G6 - -",
                  choir="mp . . G4&D5 - - - - -", triangle="o . . . . . . ."),
    "revive": chime(2.2, 150, RARE, "Em7", harp="f E3/G3/B3 D4/E4/G4 B4/D5 G5 - - - -", celesta="f . . . B5 D6 G6 - -",
                    strings="mf G4&B4 - - D5&G5 - - - ."),
    "win": chime(3, 150, RARE, "G C D | G", celesta="f B5 D6 G6 - E6 G6 F#6 A6 | G6 - - - - - . .",
                 glock="mf B5 D6 G6 - E6 G6 F#6 A6 | G6 - - - - - . .",
                 harp="f G3 D4 B4 - C4 G4 D4 A4 | G3/D4 G4/B4 D5/G5 B5 - - . ."),
    "win-boss": chime(4.5, 132, RARE, "G | C D | G",
                      trumpet="f D5/D5 D5 G5 - - D5 G5 B5 | C6 - B5 A5 - G5 A5 F#5 | G5 - - - . . . .",
                      horns="f B4/B4 B4 D5 - - B4 D5 - | E5 - - C5 D5 - - - | D5 - - - . . . .",
                      trombone="f G3/G3 G3 B3 - - G3 B3 - | C4 - - E4 F#4 - A3 - | B3 - - - . . . .",
                      tuba="mf G2 - G2 - - - D3 - | C3 - - - D3 - - - | G2 - - - . . . .",
                      glock="mf . . G6 - - . . . | . . . . . . . . | G6 D6 G6 B6 . . . .",
                      timpani="f G2 . G2 - . . D2 . | C3 . . . D3* - - - | G2! - . . . . . .",
                      snare="X/x x X . . x X x/x | X . . x x/x x/x x/x x/x | X . . . . . . .",
                      crash=". . . . . . . . | . . . . . . . . | x . . . . . . ."),
    "game-over": chime(3.5, 126, RARE, "G Em | C G", clarinet="f D5 - B4 - A4 G4 E4 - | E4 - - - D4 - - -",
                       celesta="mf D6 - B5 - A5 G5 E5 - | . . . . . . G5 B5",
                       harp="mf G3 D4 B4 - E3 B3 G4 - | C3 G3 E4 - G3 D4 G4 -", strings="mp + - - - + - - - | + - - - + - - -"),
}
