"""Who plays, and how the notes get from the page to the sound font's instruments."""
import os
import random
import struct
import subprocess
from collections import namedtuple

from score import read

FONT = "/usr/share/sounds/sf2/FluidR3_GM.sf2"
RATE, TICKS = 44100, 480
STEP = TICKS // 2
DRUMS = 9  # MIDI's channel for them

# Program, volume, seat from left (-1) to right (1), room, lowest and highest note, where the hand lies for chords,
# and the way of playing: breath (or a bow) swells and trembles, fingers strum a chord, a drum has one tone.
Player = namedtuple("Player", "program volume seat room low high hand way", defaults=("struck",))
Drum = namedtuple("Drum", "key volume")
BAND = {
    "celesta": Player(8, 107, -0.1, 70, 60, 108, 72),
    "glock": Player(9, 95, 0.3, 70, 72, 108, 79),
    "musicbox": Player(10, 106, -0.1, 70, 60, 103, 72),
    "vibes": Player(11, 127, -0.15, 70, 53, 89, 60),
    "marimba": Player(12, 111, 0.1, 45, 45, 96, 55),
    "xylophone": Player(13, 127, 0.35, 50, 65, 108, 72),
    "guitar": Player(24, 121, -0.45, 40, 40, 83, 52, "fingers"),
    "bass": Player(32, 98, 0, 15, 38, 62, 38),
    "cello": Player(42, 91, 0.25, 65, 36, 76, 43, "breath"),
    "basses": Player(43, 127, 0.2, 40, 28, 60, 38),
    "tremolo": Player(44, 111, -0.3, 65, 48, 96, 60, "breath"),
    "pizzicato": Player(45, 108, -0.3, 60, 36, 96, 48),
    "harp": Player(46, 104, 0.4, 70, 28, 100, 48, "fingers"),
    "timpani": Player(47, 127, -0.2, 60, 38, 60, 38),
    "strings": Player(48, 112, 0, 75, 36, 100, 55, "breath"),
    "violins": Player(49, 90, -0.3, 80, 55, 100, 67, "breath"),
    "choir": Player(53, 98, 0, 80, 48, 84, 55, "breath"),
    "trumpet": Player(56, 115, 0.25, 60, 54, 86, 60, "breath"),
    "trombone": Player(57, 83, 0.35, 55, 40, 72, 46, "breath"),
    "tuba": Player(58, 91, -0.15, 40, 28, 62, 40, "breath"),
    "muted": Player(59, 105, 0.3, 60, 54, 86, 60, "breath"),
    "horns": Player(60, 92, -0.35, 70, 41, 77, 50, "breath"),
    "brass": Player(61, 100, 0.15, 55, 41, 86, 55, "breath"),
    "oboe": Player(68, 96, -0.15, 60, 58, 91, 60, "breath"),
    "bassoon": Player(70, 98, 0.2, 50, 34, 72, 43, "breath"),
    "clarinet": Player(71, 74, 0.2, 55, 50, 91, 55, "breath"),
    "piccolo": Player(72, 88, 0.3, 60, 74, 108, 74, "breath"),
    "flute": Player(73, 82, -0.2, 60, 60, 96, 67, "breath"),
    "panflute": Player(75, 87, -0.2, 70, 60, 96, 67, "breath"),
    "shakuhachi": Player(77, 77, -0.15, 65, 55, 91, 62, "breath"),
    "pad": Player(89, 108, 0, 80, 36, 96, 55),
    "shamisen": Player(106, 127, -0.4, 45, 50, 86, 55),
    "koto": Player(107, 100, 0.35, 55, 43, 96, 55, "fingers"),
    "taiko": Player(116, 108, 0, 50, 36, 60, 45, "drum"),
    "kick": Drum(36, 12), "rim": Drum(37, 4), "snare": Drum(38, -4), "clap": Drum(39, -14), "hat": Drum(42, 6),
    "open": Drum(46, 0), "lowtom": Drum(45, 0), "hightom": Drum(50, 0), "crash": Drum(49, -10), "ride": Drum(51, 4),
    "tambourine": Drum(54, -14), "bongo": Drum(60, -4), "lowbongo": Drum(61, -4), "conga": Drum(63, 0), "slap": Drum(62, -4),
    "lowconga": Drum(64, 0), "shaker": Drum(82, -10), "cabasa": Drum(69, -12), "sleigh": Drum(83, -8), "triangle": Drum(81, -18),
    "block": Drum(76, -6), "lowblock": Drum(77, -6), "claves": Drum(75, -16),
}


class Track:
    """MIDI messages by their time."""

    def __init__(self):
        self.events = []

    def add(self, at, *message):
        order = {0x80: 0, 0x90: 2}.get(message[0] & 0xF0, 1)  # a note ends before the same one begins
        self.events.append((max(0, round(at)), order, bytes(message)))

    def bytes(self, tempo):
        out, now = b"\0\xff\x51\x03" + struct.pack(">I", round(60_000_000 / tempo))[1:], 0
        for at, _, message in sorted(self.events, key=lambda event: event[:2]):
            out += number(at - now) + message
            now = at
        out += number(TICKS * 6) + b"\xff\x2f\0"  # time to ring out
        return b"MThd" + struct.pack(">IHHH", 6, 0, 1, TICKS) + b"MTrk" + struct.pack(">I", len(out)) + out


def number(value):
    out = [value & 127]
    while value := value >> 7:
        out.append(value & 127 | 128)
    return bytes(reversed(out))


def within(value):
    return max(1, min(127, round(value)))


class Performance:
    """Plays a piece as people do: not quite on time, the bar's first note weightier, long notes swelling."""

    def __init__(self, piece):
        self.piece, self.track, self.channels = piece, Track(), {}
        names = dict.fromkeys(name for part in piece.form for name in part.lines)
        free = iter(channel for channel in range(16) if channel != DRUMS)
        for name in names:
            player = BAND[name]
            drum = isinstance(player, Drum)
            self.channels[name] = DRUMS if drum else next(free)
            program, volume, seat, room = (piece.kit, 100, 0, 35) if drum else player[:4]
            channel = self.channels[name]
            self.track.add(0, 0xC0 | channel, program)
            seat = piece.seats.get(name, seat)
            for control, value in ((7, volume), (10, 64 + 63 * seat), (91, room), (93, 0), (11, 110), (1, 0)):
                self.track.add(0, 0xB0 | channel, control, min(127, round(value)))

    def play(self, turns):
        begin = 0
        for _ in range(turns):
            dice = {name: random.Random(name) for name in self.channels}  # the same each time: a loop
            for part, harmony in self.piece.parts():
                for name, line in part.lines.items():
                    for note in read(line, harmony, getattr(BAND[name], "hand", 0)):
                        self.sound(name, begin, note, dice[name])
                begin += len(harmony) - 1
        return self.track.bytes(self.piece.tempo)

    def time(self, at):
        whole = int(at)
        late = self.piece.swing
        return (at + late * (1 - (at - whole)) if whole % 2 else whole + (at - whole) * (1 + late)) * STEP

    def sound(self, name, begin, note, dice):
        player, channel = BAND[name], self.channels[name]
        beat = note.at % self.piece.bar
        loud = note.loud + (7 if beat == 0 else 0 if beat % 2 == 0 else -5) + dice.uniform(-5, 5)
        start = self.time(begin + note.at) + dice.uniform(0, 7)
        end = self.time(begin + note.at + note.length)
        if isinstance(player, Drum):
            return self.strike(channel, player.key, start, end, loud + player.volume, note)
        if player.way == "fingers":  # from the lowest string up
            start += (note.key - player.hand) % 12 * 0.9
        if player.way == "breath":
            self.breathe(channel, start, end, note)
            end -= 2  # before the same note begins anew
        else:
            end -= 0.06 * (end - start)
        self.strike(channel, note.key or player.hand, start, end, loud, note)

    def strike(self, channel, what, start, end, loud, note):
        if not note.rolled:
            self.track.add(start, 0x90 | channel, what, within(loud))
            return self.track.add(max(end, start + 20), 0x80 | channel, what, 0)
        times = max(2, round((end - start) / (STEP / 3)))
        length = (end - start) / times
        for i in range(times):
            self.track.add(start + i * length, 0x90 | channel, what, within(loud - 16 + 12 * i / times))
            self.track.add(start + (i + 0.9) * length, 0x80 | channel, what, 0)

    def breathe(self, channel, start, end, note):
        long = note.length >= 3
        for share in (i / 8 for i in range(8 if long else 1)):
            at = start + share * (end - start)
            swell = 48 * share * (1 - share) if long else 4
            self.track.add(at, 0xB0 | channel, 11, round(100 + swell))
            self.track.add(at, 0xB0 | channel, 1, round(max(0, share - 0.3) * 50))
        if note.slid:
            for i in range(7):
                self.track.add(start + i * 9, 0xE0 | channel, 0, round(64 - 5 * (6 - i)))


def perform(piece, turns, folder):
    """A file of raw samples, 32 bit floats in stereo: the piece some times over."""
    notes, wave = os.path.join(folder, "piece.mid"), os.path.join(folder, "piece.raw")
    with open(notes, "wb") as file:
        file.write(Performance(piece).play(turns))
    room = [word for setting in ("room-size=0.55", "damp=0.3", "level=0.8") for word in ("-o", "synth.reverb." + setting)]
    subprocess.run(["fluidsynth", "-niq", "-g", "0.4", "-r", str(RATE), *room, "-O", "float", "-T", "raw", "-F", wave, FONT, notes],
                   check=True)
    return wave
