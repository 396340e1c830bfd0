"""How the pieces are written down, and their notes.

A piece is a list of parts; a part has its chords and a line for each player that takes part:

    Part("G | Em | Am D | G", marimba="B4 . D5 G5 - . D5 .  ...", bass="1 - . 5 - . 1 >")

Chords stand between bar lines; several share their bar evenly. A line has a word for each step (an eighth), and begins anew
when the part is longer than it. The words:

    D5  F#4  Bb3    a note            1 3 5 7 8 10   a note of the chord that sounds, from its root up; "5," an octave lower
    -               it lasts on       +              the whole chord
    .               silence           >              a step that leads to the next chord's root
    D5/E5           two in one step   x  X  o        a drum: struck, hard, softly
    D5&B4           two at once       pp p mp mf f ff  how loud from here on; takes no time
    D5*  D5!  ~D5   rolled; accented; slid into from below
"""
import re
from dataclasses import dataclass, field

PITCHES = {"C": 0, "D": 2, "E": 4, "F": 5, "G": 7, "A": 9, "B": 11}
LOUD = {"pp": 42, "p": 54, "mp": 66, "mf": 78, "f": 104, "ff": 122}
DRUM = {"o": -22, "x": 0, "X": 18}
KINDS = {"": (0, 4, 7), "m": (0, 3, 7), "7": (0, 4, 7, 10), "m7": (0, 3, 7, 10), "maj7": (0, 4, 7, 11), "sus": (0, 5, 7),
         "6": (0, 4, 7, 9), "m6": (0, 3, 7, 9), "add9": (0, 4, 7, 14), "5": (0, 7, 12)}
CHORDAL = tuple("+123456789")
NOTE = re.compile(r"([A-G])([#b]?)(\d)$")


def pitch_class(name):
    return (PITCHES[name[0]] + name.count("#") - name.count("b")) % 12


def number_of(name):
    """The number of a note such as F#4."""
    letter, sign, octave = NOTE.match(name).groups()
    return PITCHES[letter] + {"#": 1, "b": -1, "": 0}[sign] + 12 * (int(octave) + 1)


def up(text, half_tones):
    """A line with all its notes moved."""
    names = "C C# D D# E F F# G G# A A# B".split()

    def moved(match):
        number = number_of(match.group()) + half_tones
        return names[number % 12] + str(number // 12 - 1)
    return re.sub(r"[A-G][#b]?\d", moved, text)


def played(loud, text):
    """A line with another loudness."""
    return " ".join([loud, *(word for word in text.split() if word not in LOUD)])


def closing(pattern, last, bars=8):
    """A pattern for each bar of a part but the last one, which has its own."""
    return " ".join([pattern] * (bars - 1) + [last])


class Chord:
    def __init__(self, name):
        whole, _, bass = name.partition("/")
        root, kind = re.match(r"([A-G][#b]?)(.*)$", whole).groups()
        self.root, self.steps = pitch_class(root), KINDS[kind]
        self.bass = pitch_class(bass) if bass else self.root
        self.classes = {(self.root + step) % 12 for step in self.steps} | {self.bass}

    def __eq__(self, other):
        return (self.root, self.steps, self.bass) == (other.root, other.steps, other.bass)

    def degree(self, number, low):
        """A note of the chord counted from the root, which lies in the octave above `low`."""
        if number in (1, 8):
            return near(self.bass, low) + 12 * (number == 8)
        octave, step = divmod(number - 1, 7)
        sevenths = [each for each in self.steps if each in (9, 10, 11)]
        return near(self.root, low) + 12 * octave + {2: self.steps[1], 4: self.steps[2], 6: sevenths[0] if sevenths else 12}[step]

    def whole(self, low):
        """Close together; the bass has the root when there are more than three."""
        return sorted({near((self.root + step) % 12, low) for step in self.steps[-3:]})


def near(wanted, low):
    """The first note of a pitch class from `low` up."""
    return low + (wanted - low) % 12


@dataclass
class Note:
    at: float  # steps from the beginning of the part
    length: float
    key: int
    loud: float
    rolled: bool = False
    slid: bool = False


@dataclass
class Part:
    chords: str
    lines: dict

    def __init__(self, chords, **lines):
        self.chords, self.lines = chords, lines

    def harmony(self, bar):
        """The chord of each step."""
        out = []
        for words in self.chords.split("|"):
            names = words.split()
            out += [Chord(names[i * len(names) // bar]) for i in range(bar)]
        return out


@dataclass
class Piece:
    tempo: float  # quarters a minute
    form: list
    bar: int = 8  # steps
    swing: float = 0  # how late every second step comes, in steps
    kit: int = 0  # the drums' program
    seats: dict = field(default_factory=dict)  # players who sit elsewhere than usual: -1 left to 1 right
    seconds: float = 0  # what doesn't loop has faded away by then
    loudness: float = -24  # LUFS; a loop as a whole, others in their loudest 0.4 s

    def parts(self):
        """Each part with the chord of each of its steps, and the one that comes after them."""
        harmonies = [part.harmony(self.bar) for part in self.form]
        following = harmonies[1:] + harmonies[:1]
        return [(part, own + after[:1]) for part, own, after in zip(self.form, harmonies, following)]

    def seconds_of_turn(self):
        return sum(len(harmony) - 1 for _, harmony in self.parts()) * 30 / self.tempo


def read(line, harmony, hand):
    """The notes of a line. `hand` is the lowest root a player takes for the notes of a chord."""
    words = [word for word in line.split() if word != "|"]
    steps = sum(word not in LOUD for word in words)
    length = len(harmony) - 1
    if not steps or length % steps:
        raise ValueError(f"{steps} steps don't fill {length}: {line.strip()[:60]}")
    notes, sounding, at, held, loud = [], [], 0, "", LOUD["mf"]
    for word in words * (length // steps):
        if word in LOUD:
            loud = LOUD[word]
            continue
        if word == "-" and held[:1] in CHORDAL and harmony[at] != harmony[at - 1]:
            word = held  # a chord that lasts on changes with the harmony
        if word == "-":
            for note in sounding:
                note.length += 1
        else:
            held, sounding = word, []
            for begin, share_length, share in shares(word, at):
                sounding = list(struck(share, begin, share_length, harmony, hand, loud))
                notes += sounding
        at += 1
    return notes


def shares(word, at):
    """The words that have a step in common."""
    parts = [] if word == "." else word.split("/")
    return [(at + i / len(parts), 1 / len(parts), part) for i, part in enumerate(parts)]


def struck(word, at, length, harmony, hand, loud):
    """The notes that begin with a word."""
    plain = word.strip("~!*")
    together = [key for each in plain.split("&") for key in keys(each, harmony, int(at), hand)]
    loud = loud * len(together) ** -0.25 + DRUM.get(plain, 0) + 14 * ("!" in word)  # three aren't louder than one
    return (Note(at, length, key, loud, "*" in word, "~" in word) for key in together)


def keys(word, harmony, at, hand):
    chord = harmony[at]
    if word in DRUM:
        return [0]
    if word == "+":
        return chord.whole(hand)
    if word == ">":
        return [leading(chord, next((each for each in harmony[at:] if each.bass != chord.bass), chord), hand, harmony)]
    if word[0].isdigit():
        return [chord.degree(int(word.strip(",")), hand) - 12 * word.count(",")]
    return [number_of(word)]


def leading(chord, following, hand, harmony):
    """The neighbour of the following root on the side one comes from, if possible in the chord, or else in the scale."""
    scale = set().union(*(each.classes for each in harmony))
    root = near(following.bass, hand)
    neighbours = [root + step for step in ((-1, -2) if root > near(chord.bass, hand) else (1, 2))]
    return next((note for classes in (chord.classes, scale) for note in neighbours if note % 12 in classes), neighbours[1])
