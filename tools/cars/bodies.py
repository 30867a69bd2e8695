"""The bodies of the cars in a race, measured in metres: x points to the right, y up, and z forward from the middle
between the axles."""
from dataclasses import dataclass


@dataclass
class Body:
    nose: float
    tail: float
    half_width: float
    wheelbase: float
    wheel: float             # the radius of a wheel
    sill: float              # the height of the body's lower edge above the road
    belt: list               # (z, y) of the shoulder, from the tail to the nose
    cabin: tuple             # z of the rear window's foot, the roof's rear and front end, and the windscreen's foot
    roof: float
    pillars: tuple = ()      # z of the pillars between the side windows
    last_window: float = -9  # z where the side windows end
    roof_width: float = 0.72  # the roof's width as a share of the body's
    roof_arc: float = 0.04   # how far the roof falls towards its front and rear end
    crown: float = 0.10      # how far the bonnet rises above the shoulder
    corners: float = 3.6     # the shape of the corners seen from above: 2 is round, 6 nearly square
    flare: float = 0.03      # how far the wheel arches stand out
    wings: float = 0.0       # the height of humps above the wheels
    spokes: tuple = (5, 0.3)  # how many there are, and the share of the rim that they fill
    rim: str = "#b4bac2"
    face: str = "road"       # or "sport", "classic", "upright", "truck"
    tail_lamps: str = "split"  # or "bar", "round", "upright"
    hollow: tuple = ()       # a cockpit or a load bed: its rear and front z, and its depth
    has: tuple = ()          # fittings and markings that only some cars have, see fittings.py and livery.py

    @property
    def axles(self):
        return -self.wheelbase / 2, self.wheelbase / 2

    @property
    def is_open(self):
        return "seats" in self.has


BODIES = {
    "Saloon": Body(2.22, -2.42, 0.91, 2.82, 0.345, 0.17,
                   [(-2.42, 0.89), (-1.6, 0.92), (0, 0.87), (1.0, 0.85), (1.7, 0.78), (2.22, 0.64)],
                   (-1.88, -1.05, 0.22, 1.08), 1.40, pillars=(-0.32,), last_window=-1.42, spokes=(10, 0.36),
                   has=("chrome", "lip", "four pipes", "sunroof")),
    "Coupe": Body(2.18, -2.12, 0.96, 2.58, 0.355, 0.12,
                  [(-2.12, 0.80), (-1.3, 0.85), (-0.2, 0.75), (0.8, 0.73), (1.4, 0.70), (1.9, 0.57), (2.18, 0.45)],
                  (-1.85, -0.68, 0.08, 0.98), 1.19, last_window=-0.98, roof_width=0.62, roof_arc=0.05, corners=3.1,
                  flare=0.045, wings=0.055, spokes=(5, 0.26), face="sport", tail_lamps="bar",
                  has=("wing", "stripes", "intakes", "four pipes")),
    "Hatchback": Body(1.98, -1.88, 0.88, 2.46, 0.325, 0.16,
                      [(-1.88, 0.95), (-1.2, 0.95), (0, 0.88), (0.95, 0.85), (1.55, 0.77), (1.98, 0.63)],
                      (-1.83, -1.45, 0.25, 1.08), 1.41, pillars=(-0.4,), last_window=-1.25, roof_width=0.75,
                      flare=0.04, spokes=(6, 0.34), has=("roof spoiler", "black roof", "pipes")),
    "Estate": Body(2.22, -2.46, 0.91, 2.82, 0.345, 0.17,
                   [(-2.46, 0.92), (-1.6, 0.92), (0, 0.87), (1.0, 0.85), (1.7, 0.78), (2.22, 0.64)],
                   (-2.41, -1.98, 0.22, 1.08), 1.42, pillars=(-0.3, -1.2), last_window=-1.98, roof_width=0.75,
                   corners=4, spokes=(7, 0.32), has=("chrome", "rails", "roof spoiler", "pipes", "sunroof")),
    "Roadster": Body(2.02, -1.92, 0.87, 2.36, 0.33, 0.13,
                     [(-1.92, 0.64), (-1.2, 0.77), (-0.3, 0.69), (0.6, 0.72), (1.3, 0.69), (1.75, 0.6), (2.02, 0.47)],
                     (-1.0, -0.8, 0.1, 0.5), 1.11, roof_width=0.72, corners=2.8, wings=0.07, spokes=(14, 0.4),
                     face="classic", tail_lamps="round", hollow=(-0.86, 0.22, 0.27),
                     has=("seats", "humps", "chrome", "pipes", "roundel")),
    "Cabriolet": Body(2.16, -2.28, 0.90, 2.7, 0.345, 0.15,
                      [(-2.28, 0.84), (-1.5, 0.88), (0, 0.83), (0.9, 0.81), (1.6, 0.75), (2.16, 0.6)],
                      (-1.6, -1.0, 0.28, 0.95), 1.30, roof_width=0.76, corners=3.3, spokes=(9, 0.34),
                      tail_lamps="bar", hollow=(-1.28, 0.58, 0.3),
                      has=("seats", "rear seats", "folded hood", "chrome", "lip", "pipes")),
    "SUV": Body(2.2, -2.22, 0.95, 2.76, 0.42, 0.33,
                [(-2.22, 1.15), (-1, 1.14), (1.0, 1.1), (1.8, 1.06), (2.2, 0.98)],
                (-2.18, -2.0, 0.45, 1.0), 1.78, pillars=(-0.2, -1.15), last_window=-1.95, roof_width=0.8,
                roof_arc=0.02, crown=0.09, corners=5, flare=0.055, spokes=(6, 0.46), face="truck",
                tail_lamps="upright", has=("cladding", "rails", "spare wheel", "black roof")),
    "Pickup": Body(2.42, -2.68, 0.96, 3.14, 0.43, 0.36,
                   [(-2.68, 1.19), (-0.8, 1.19), (1.2, 1.14), (2.0, 1.11), (2.42, 1.04)],
                   (-0.72, -0.58, 0.68, 1.28), 1.8, pillars=(0.12,), last_window=-0.42, roof_width=0.78,
                   roof_arc=0.02, crown=0.08, corners=6, flare=0.06, spokes=(6, 0.55), rim="#8d929a", face="truck",
                   tail_lamps="upright", hollow=(-9, -0.84, 0.3), has=("cladding", "roll bar", "pipes")),
    "MPV": Body(2.2, -2.25, 0.92, 2.8, 0.34, 0.19,
                [(-2.25, 1.04), (-1, 1.02), (0.6, 0.96), (1.45, 0.93), (1.9, 0.82), (2.2, 0.68)],
                (-2.21, -1.98, 0.42, 1.62), 1.68, pillars=(0.72, -0.15, -1.15), last_window=-1.92, roof_width=0.78,
                roof_arc=0.07, corners=3.8, spokes=(5, 0.5), tail_lamps="upright",
                has=("roof spoiler", "sunroof", "chrome")),
    "ClassicSaloon": Body(2.1, -2.15, 0.84, 2.55, 0.33, 0.2,
                          [(-2.15, 0.83), (-1.5, 0.88), (0, 0.88), (1.0, 0.88), (1.7, 0.85), (2.1, 0.77)],
                          (-1.32, -0.98, 0.12, 0.66), 1.42, pillars=(-0.4,), last_window=-1.0, roof_width=0.8, crown=0.07,
                          corners=5, flare=0.02, spokes=(12, 0.6), face="upright", tail_lamps="round", has=("chrome",)),
    "ClassicCoupe": Body(2.16, -2.12, 0.87, 2.5, 0.335, 0.16,
                         [(-2.12, 0.8), (-1.4, 0.86), (-0.2, 0.82), (0.9, 0.83), (1.6, 0.79), (2.16, 0.68)],
                         (-1.95, -0.72, 0.0, 0.7), 1.28, last_window=-1.1, roof_width=0.72, roof_arc=0.05, crown=0.08,
                         corners=4.4, flare=0.03, spokes=(5, 0.5), face="upright", tail_lamps="round",
                         has=("chrome", "pipes")),
    "ClassicHatchback": Body(1.66, -1.6, 0.8, 2.12, 0.29, 0.19,
                             [(-1.6, 0.85), (-1.1, 0.9), (0, 0.87), (0.8, 0.86), (1.3, 0.82), (1.66, 0.73)],
                             (-1.53, -1.14, 0.12, 0.62), 1.4, pillars=(-0.38,), last_window=-1.05, roof_width=0.8,
                             roof_arc=0.07, crown=0.08, corners=3.6, flare=0.03, wings=0.02, spokes=(12, 0.7),
                             face="upright", tail_lamps="round", has=("chrome",)),
    "Van": Body(2.32, -2.5, 0.96, 3.04, 0.35, 0.22,
                [(-2.5, 1.12), (0, 1.1), (1.5, 1.07), (2.0, 0.97), (2.32, 0.84)],
                (-2.48, -2.42, 0.95, 1.68), 1.98, last_window=0.25, roof_width=0.87, roof_arc=0.03, corners=5.5,
                spokes=(8, 0.6), face="truck", tail_lamps="upright", has=("cladding", "flash", "rear doors", "rails")),
}
