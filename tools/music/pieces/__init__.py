"""All that is played, by the name of its sound.

The scales of the pieces heard in levels hold G A B D E, the notes of the chimes: a coin is never out of tune.
"""
from . import big_form, bosses, canyon, chimes, level, night, peaks, red_blue, stick

PIECES = {name: piece for module in (level, canyon, peaks, night, bosses, red_blue, stick, big_form, chimes)
          for name, piece in module.PIECES.items()}
