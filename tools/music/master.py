"""From raw samples to a finished file: cut, as loud as the ear wants it, without a peak above the limit."""
import array
import math
import os
import subprocess
from operator import mul

from band import RATE, perform

PEAK = 10 ** (-11.5 / 20)  # below the game's limit of -9 dBFS, as packing moves peaks
QUALITY = 2  # of Ogg Vorbis: all pieces together stay below 10 MB
BLOCK = 441  # 10 ms
RAW = ["-t", "raw", "-r", str(RATE), "-e", "float", "-b", "32", "-c", "2"]


def sox(*words):
    subprocess.run(["sox", "-R", *map(str, words)], check=True)


def samples(file):
    with open(file, "rb") as raw:
        return array.array("f", raw.read())


def ear():
    """sox effects that weigh frequencies as BS.1770 does: a shelf above 1.7 kHz, a high pass at 38 Hz."""
    k, q, gain = math.tan(math.pi * 1681.974 / RATE), 0.7071752, 10 ** (3.999844 / 20)
    part = gain ** 0.4996667
    shelf = (gain + part * k / q + k * k, 2 * (k * k - gain), gain - part * k / q + k * k,
             1 + k / q + k * k, 2 * (k * k - 1), 1 - k / q + k * k)
    k, q = math.tan(math.pi * 38.13547 / RATE), 0.5003270
    scale = 1 + k / q + k * k
    high = (scale, -2 * scale, scale, scale, 2 * (k * k - 1), 1 - k / q + k * k)
    return ["biquad", *shelf, "biquad", *high]


def loudness(sound, folder):
    """LUFS: of the whole, silence left out, and of the loudest 0.4 s."""
    plain, heard = os.path.join(folder, "plain.raw"), os.path.join(folder, "heard.raw")
    with open(plain, "wb") as file:
        sound.tofile(file)
    sox(*RAW, plain, *RAW, heard, "gain", -12, *ear())
    weighed = samples(heard)
    size = RATE // 10 * 2
    tenths = [sum(map(mul, tenth, tenth)) * 2 / size for tenth in (weighed[i:i + size] for i in range(0, len(weighed), size))]
    tenths += [0] * (4 - len(tenths))
    powers = [sum(tenths[i:i + 4]) / 4 for i in range(len(tenths) - 3)]

    def level(power):
        return -0.691 + 10 * math.log10(max(power, 1e-12)) + 12
    for gate in (-70, None):
        least = gate if gate else level(sum(powers) / len(powers)) - 10
        powers = [power for power in powers if level(power) > least] or [0]
    return level(sum(powers) / len(powers)), level(max(powers))


def limit(sound):
    """Turns down the few moments that would be above the peak, gliding there and back."""
    size = 2 * BLOCK
    gains = [min(1, PEAK / max(max(block), -min(block), 1e-9)) for block in (sound[i:i + size] for i in range(0, len(sound), size))]
    gains = [min(gains[max(0, i - 2):i + 3]) for i in range(len(gains))]
    gains = [sum(near) / len(near) for near in (gains[max(0, i - 1):i + 2] for i in range(len(gains)))]
    for i, gain in enumerate(gains):
        following = gains[min(i + 1, len(gains) - 1)]
        if min(gain, following) < 1:
            begin = i * size
            for at in range(begin, min(begin + size, len(sound))):
                sound[at] *= gain + (following - gain) * (at - begin) / size


def loop(sound, length):
    """The second turn, in which the first one's echoes ring. Its end glides into what went before its beginning."""
    out, blend = sound[length:2 * length], 2 * 882
    for i in range(blend):
        share = (i + 1) / blend
        out[length - blend + i] = out[length - blend + i] * (1 - share) + sound[length - blend + i] * share
    return out


def fade(sound):
    """Lets the last third die away."""
    begin = len(sound) * 2 // 3
    for i in range(begin, len(sound)):
        sound[i] *= (1 - (i - begin) / (len(sound) - begin)) ** 2


def make(piece, target, folder):
    wave, clean = perform(piece, 1 if piece.seconds else 2, folder), os.path.join(folder, "clean.raw")
    sox(*RAW, wave, *RAW, clean, "highpass", 70)
    sound = samples(clean)
    if piece.seconds:
        sound = sound[:2 * round(piece.seconds * RATE)]
        fade(sound)
    else:
        sound = loop(sound, 2 * round(piece.seconds_of_turn() * RATE))
    while abs(missing := piece.loudness - loudness(sound, folder)[piece.seconds > 0]) > 0.1:
        gain = 10 ** (missing / 20)
        sound = array.array("f", [sample * gain for sample in sound])
        limit(sound)  # which takes a little loudness away
    with open(clean, "wb") as file:
        sound.tofile(file)
    sox(*RAW, clean, "-C", QUALITY, target)
