"""Finds what sounds like a mistake in a score."""
from band import BAND, Drum
from score import read

NAMES = "C C# D Eb E F F# G Ab A Bb B".split()


def name(key):
    return f"{NAMES[key % 12]}{key // 12 - 1}"


def proofread(piece):
    """Remarks such as "part 2 bar 3 flute: F5 isn't in the chord and doesn't lead on"."""
    for number, (part, harmony) in enumerate(piece.parts(), 1):
        voices = {}
        for player, line in part.lines.items():
            if isinstance(BAND[player], Drum) or BAND[player].way == "drum":
                continue
            notes = read(line, harmony, BAND[player].hand)
            written = any(word[0] in "ABCDEFG" for word in line.replace("~", "").split())
            voices[player] = notes
            remarks = list(reach(notes, BAND[player]))
            if written:
                remarks += [*strangers(notes, harmony), *leaps(notes, BAND[player].way == "breath")]
            for at, remark in remarks:
                yield f"part {number} bar {int(at) // piece.bar + 1} {player}: {remark}"
        for at, remark in clashes(voices, harmony):
            yield f"part {number} bar {int(at) // piece.bar + 1} {remark}"


def reach(notes, player):
    for note in notes:
        if not player.low <= note.key <= player.high:
            yield note.at, f"{name(note.key)} is out of reach"


def strangers(notes, harmony):
    """Notes that weigh, aren't in the chord, and don't go on by a step."""
    for note, following in zip(notes, notes[1:] + notes[:1]):
        weighs = note.at % 4 == 0 or note.length > 1
        leads = abs(following.key - note.key) in (1, 2) and following.at - note.at - note.length <= 1
        if weighs and note.key % 12 not in harmony[int(note.at)].classes and not leads:
            yield note.at, f"{name(note.key)} isn't in the chord and doesn't lead on"


def leaps(notes, sings):
    for note, following in zip(notes, notes[1:]):
        if abs(following.key - note.key) > (12 if sings else 19) and following.at <= note.at + note.length + 2:
            yield following.at, f"from {name(note.key)} to {name(following.key)}"


def resting(notes):
    """The notes without those that only lead on: short ones followed by a neighbour."""
    return [note for note, after in zip(notes, notes[1:] + notes[:1])
            if note.length > 2 or abs(after.key - note.key) not in (1, 2)]


def clashes(voices, harmony):
    """Half tones (and ninths) between two players that go on for a beat or begin together."""
    players, voices = list(voices), {player: resting(notes) for player, notes in voices.items()}
    for i, one in enumerate(players):
        for other in players[i + 1:]:
            for a in voices[one]:
                for b in voices[other]:
                    begin, end = max(a.at, b.at), min(a.at + a.length, b.at + b.length)
                    apart = abs(a.key - b.key)
                    meant = {a.key % 12, b.key % 12} <= harmony[int(begin)].classes and apart > 1 and apart != 13
                    if apart % 12 in (1, 11) and end - begin >= (1 if a.at == b.at else 2) and not meant and apart < 30:
                        yield begin, f"{one} {name(a.key)} against {other} {name(b.key)}"
