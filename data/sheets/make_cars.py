#!/usr/bin/env python3
"""Invents the game's cars and writes the sheets Cars, CarManufacturers, CarTags, CarRanking and CarEnums, and the page
about the makers.

Run it in its own folder after a change: ./make_cars.py
All makers and models are invented. A car's performance is calculated from its weight, power, drag and tyres, so that
its figures fit together. Its hand rating and tier say how good it is compared to all others. The same input gives the
same sheets, and a car keeps its GUID as long as it keeps its maker, model and year.
"""
import argparse
import csv
import itertools
import math
import uuid
import zlib

IDENTITIES = uuid.UUID("7d0c0f0e-2f5b-4c39-9a55-3b1f7c1d6e10")
MPH = 0.44704

# Each kind of car as it was built in 2015: weight in kg, power in hp, drag coefficient, width and height in m, grip,
# driven wheels, tyres, clearance, seats, engine position, body.
KINDS = {
    "micro":      (480, 17, 0.38, 1.32, 1.45, 50, "RWD", "Tourism", "Medium", 2, "Rear", "Hatchback"),
    "city":       (960, 80, 0.33, 1.63, 1.50, 64, "FWD", "Tourism", "Medium", 4, "Front", "Hatchback"),
    "hatch":      (1270, 135, 0.31, 1.79, 1.46, 69, "FWD", "Tourism", "Medium", 5, "Front", "Hatchback"),
    "hot hatch":  (1350, 270, 0.33, 1.82, 1.43, 82, "FWD", "HiPerformance", "Low", 5, "Front", "Hatchback"),
    "saloon":     (1500, 175, 0.28, 1.84, 1.45, 70, "FWD", "Tourism", "Medium", 5, "Front", "Saloon"),
    "fast saloon": (1760, 460, 0.30, 1.90, 1.43, 84, "RWD", "HiPerformance", "Low", 5, "Front", "Saloon"),
    "limousine":  (2120, 400, 0.28, 1.95, 1.49, 71, "RWD", "HiPerformance", "Medium", 5, "Front", "Saloon"),
    "estate":     (1610, 185, 0.30, 1.84, 1.50, 69, "FWD", "All-Surface", "Medium", 5, "Front", "Estate"),
    "mpv":        (1620, 145, 0.31, 1.83, 1.66, 60, "FWD", "Tourism", "Medium", 7, "Front", "MPV"),
    "van":        (1960, 150, 0.36, 1.98, 2.05, 52, "FWD", "Tourism", "Medium", 3, "Front", "Van"),
    "coupe":      (1460, 305, 0.31, 1.83, 1.32, 83, "RWD", "HiPerformance", "Low", 4, "Front", "Coupe"),
    "roadster":   (1040, 170, 0.36, 1.73, 1.23, 84, "RWD", "HiPerformance", "Low", 2, "Front", "Roadster"),
    "cabrio":     (1580, 245, 0.33, 1.82, 1.40, 75, "RWD", "HiPerformance", "Low", 4, "Front", "Cabriolet"),
    "muscle":     (1740, 465, 0.36, 1.93, 1.39, 76, "RWD", "HiPerformance", "Low", 4, "Front", "Coupe"),
    "tourer":     (1710, 560, 0.32, 1.94, 1.29, 86, "RWD", "HiPerformance", "Low", 2, "Front", "Coupe"),
    "supercar":   (1460, 640, 0.33, 1.95, 1.17, 93, "RWD", "HiPerformance", "VeryLow", 2, "Mid", "Coupe"),
    "hypercar":   (1480, 1080, 0.34, 2.00, 1.14, 97, "4WD", "HiPerformance", "VeryLow", 2, "Mid", "Coupe"),
    "track car":  (690, 270, 0.42, 1.72, 1.08, 98, "RWD", "Slicks", "VeryLow", 1, "Mid", "Roadster"),
    "suv":        (1840, 215, 0.34, 1.90, 1.69, 63, "4WD", "All-Surface", "High", 5, "Front", "SUV"),
    "fast suv":   (2180, 560, 0.35, 2.00, 1.67, 74, "4WD", "All-Surface", "High", 5, "Front", "SUV"),
    "off-roader": (2020, 195, 0.46, 1.86, 1.86, 52, "4WD", "Offroad", "High", 5, "Front", "SUV"),
    "buggy":      (880, 190, 0.58, 1.92, 1.58, 60, "RWD", "Offroad", "High", 2, "Rear", "Roadster"),
    "pickup":     (2160, 260, 0.42, 1.95, 1.81, 54, "4WD", "Offroad", "High", 5, "Front", "Pickup"),
}

# How a version differs from its kind: factors for weight and power, the grip that it adds, and columns that it
# replaces.
VERSIONS = {
    "":         (1.00, 1.00, 0, {}),
    "S":        (1.00, 1.18, 2, {}),
    "GT":       (1.03, 1.36, 4, {}),
    "Turbo":    (1.02, 1.48, 3, {}),
    "V8":       (1.07, 1.55, 1, {}),
    "Diesel":   (1.05, 0.88, 0, {"Fuel": "Diesel"}),
    "Ethanol":  (1.00, 1.05, 0, {"Fuel": "Bioethanol"}),
    "Gas":      (1.06, 0.90, 0, {"Fuel": "Miscellaneous"}),
    "Hybrid":   (1.09, 1.15, 0, {"Fuel": "Hybrid"}),
    "Electric": (1.22, 1.35, 0, {"Fuel": "Electric"}),
    "Hydro":    (1.20, 1.10, 0, {"Fuel": "Hydrogen"}),
    "Cabrio":   (1.07, 1.00, -2, {"Primary Body Style": "Cabriolet"}),
    "Open":     (1.04, 1.05, -1, {"Secondary Body Style": "Spyder"}),
    "Estate":   (1.05, 1.00, -1, {"Primary Body Style": "Estate"}),
    "Cross":    (1.07, 1.00, -3, {"Drive Type": "4WD", "Tyres": "All-Surface", "Ground Clearance": "High"}),
    "4x4":      (1.05, 1.08, 0, {"Drive Type": "4WD", "Tyres": "All-Surface"}),
    "Rally":    (0.97, 1.45, 4, {"Drive Type": "4WD", "Tyres": "Offroad", "Ground Clearance": "Medium"}),
    "Winter":   (1.03, 1.12, 1, {"Drive Type": "4WD", "Tyres": "All-Surface"}),
    "Circuit":  (0.86, 1.25, 10, {"Tyres": "Slicks", "Ground Clearance": "VeryLow", "Seats": 2}),
    "Atelier":  (0.90, 1.70, 8, {"Drive Type": "4WD", "Car Type": "Special"}),
}

# How cars were in each year, compared to 2015: factors for power and weight, the difference in grip, a factor for drag.
YEARS = [(1928, 0.20, 0.85, -30, 1.9), (1950, 0.34, 0.80, -22, 1.5), (1965, 0.56, 0.78, -16, 1.25),
         (1975, 0.56, 0.81, -12, 1.2), (1988, 0.66, 0.84, -7, 1.08), (2000, 0.82, 0.91, -3, 1.03),
         (2015, 1.00, 1.00, 0, 1.0), (2022, 1.10, 1.04, 2, 0.97)]

# Each maker has its country and the colours of its cars. Below it are its models, with kind, year and version of each
# car.
MAKERS = """
Pellworth, GreatBritain, 1F5F3A C8102E F2E9D0
    Dabchick: roadster 1961, roadster 1989 S, roadster 2016
    Whimbrel: roadster 1972, coupe 1998, coupe 2019 GT
    Nuthatch: city 1964, hot hatch 2004, city 2020 Electric
    Fieldfare: track car 2011, track car 2021 Turbo
    Turnstone: coupe 1983, coupe 2008 Circuit
    Siskin: roadster 1954, roadster 1978
    Chiffchaff: hot hatch 2015 S
Harrowgate, GreatBritain, 2B2D42 6B0F1A B8B8B0
    Abbotswick: limousine 1935, limousine 1988, limousine 2019 Hybrid
    Bramshaw: tourer 1968, tourer 1996, tourer 2018
    Coldharbour: cabrio 1954, cabrio 2012 V8
    Everleigh: fast saloon 2003, fast saloon 2021
    Dunmere: estate 1991, estate 2022 Hybrid
Thornby, GreatBritain, 4F5D2F C2B280 3E4A56
    Moorman: off-roader 1951, off-roader 1984 Diesel, off-roader 2014
    Fellside: suv 1979, suv 2009 Diesel, fast suv 2020
    Packhorse: van 1963, van 2006 Diesel
    Gillie: pickup 1992 Diesel, pickup 2018
    Ploughman: off-roader 2022 Electric
    Tarnside: van 1978
Falkenrath, Germany, 8D99AE 14213D D9D9D9
    Eisvogel: coupe 1974, coupe 1999 S, coupe 2020 GT
    Hochwald: fast saloon 1986, fast saloon 2005 Estate, fast saloon 2022
    Sturmhaube: fast suv 2008, fast suv 2019 Turbo
    Lindwurm: supercar 1991, supercar 2017
    Morgenrot: limousine 1998 V8, limousine 2021 Electric
    Steinfalk: estate 2010 GT
    Feldlerche: roadster 2002
Oberwind, Germany, B22222 F5F5F5 D98A1F
    Pappel: hatch 1977, hatch 1994 Diesel, hot hatch 2013, hatch 2020 Electric
    Ahorn: saloon 1989, saloon 2007 Diesel, saloon 2018 Hybrid
    Buche: estate 1995 Diesel, estate 2016 4x4
    Kiefer: mpv 2001, mpv 2017 Diesel
    Linde: cabrio 1991
    Erle: city 2002, city 2015 Gas
    Weide: van 2012 Electric
Montresa, Italy, D00000 F7D000 111111
    Ardimento: tourer 1963, tourer 1984, tourer 2020
    Vertigine: supercar 1976, supercar 1997, supercar 2015 Open
    Sciabola: hypercar 2005, hypercar 2021 Hybrid
    Girandola: roadster 1957, track car 2018 Circuit
    Folgorante: supercar 2012 Circuit, supercar 2022 Turbo
    Tramontora: limousine 1982, fast saloon 2014
Bellacosta, Italy, FFB6A3 9ED9CC FFF1B8
    Limoncina: city 1957, city 1985, city 2012 Cabrio
    Ciliegia: hatch 1982 S, hot hatch 1992 Turbo, hot hatch 2009
    Albicocca: roadster 1967, roadster 1996 S
    Mandorla: saloon 1974, estate 1999, saloon 2011 Diesel
    Fragolina: micro 1971, hatch 2017 S
Aurillon, France, 0055A4 FAF9F6 5C6B73
    Marelle: hatch 1972, hatch 2003 Diesel, hatch 2021 Electric
    Toupie: micro 1949, micro 2013 Electric
    Farandole: mpv 1986, mpv 2010 Diesel
    Ricochet: hot hatch 1985 Rally, hot hatch 2002, hot hatch 2018 Turbo
    Cerceau: estate 1970, estate 2014 Hybrid
    Cabosse: saloon 1959, saloon 1990 Diesel
    Galipette: suv 2017 Hybrid
Beaurive, France, 4B3F72 C9B79C 1B4965
    Belvigne: tourer 1938, tourer 1971, tourer 2016
    Clairvigny: cabrio 1961, cabrio 1993, cabrio 2019
    Roquefleur: limousine 1952, limousine 2008 Diesel
    Valdore: fast saloon 1979, fast saloon 2017 Hybrid
    Hautecombe: supercar 1988, tourer 2005
Stallworth, USA, FF6A13 1C1C1C 2E5EAA
    Haymaker: muscle 1968, muscle 1971 V8, muscle 2006, muscle 2020 V8
    Thunderstep: muscle 1987, muscle 2015 Turbo
    Boomtown: cabrio 1959 V8, limousine 1975 V8
    Barnburner: coupe 1966, coupe 2013 Circuit
    Highnoon: supercar 2006 V8, supercar 2020
    Saltflat: limousine 1948 V8
    Whirligig: track car 2007 V8
Ironvale, USA, 7B3F00 A9A9A9 2F4F2F
    Stockyard: pickup 1956, pickup 1985, pickup 2012 V8, pickup 2022 Electric
    Longhaul: suv 1991 V8, fast suv 2016
    Sawmill: off-roader 1974 V8, off-roader 2018
    Quarryman: van 1982 V8, van 2015
    Millwright: suv 2003 V8
    Foundry: pickup 1998 Diesel
Tallgrass, USA, 6FA287 E8E4D9 3A3A3A
    Bluestem: saloon 2012 Electric, fast saloon 2017 Electric, fast saloon 2022 Electric
    Milkweed: hatch 2016 Electric
    Sideoats: fast suv 2018 Electric
    Wildrye: supercar 2021 Electric
    Switchgrass: pickup 2020 Electric
    Coneflower: roadster 2019 Electric
Dunmarra, Australia, C04000 00664F F0E68C
    Brolga: fast saloon 1978, fast saloon 1999, fast saloon 2015 V8
    Currawong: muscle 1973, muscle 2004 V8
    Bandicoot: pickup 1968, pickup 2009 V8
    Quoll: buggy 1984, buggy 2016 Turbo
    Numbat: hatch 1977, hatch 1988 Turbo
Hoshikawa, Japan, E60012 FFFFFF 4C4F54
    Akatombo: coupe 1969, coupe 1993 Turbo, coupe 2021
    Hayase: roadster 1990, roadster 2015 S
    Tsumuji: coupe 1998 4x4, coupe 2008 GT
    Yudachi: hot hatch 1997, hot hatch 2017 Turbo
    Harukaze: supercar 1990, hypercar 2018 Hybrid
    Kogarashi: muscle 1974
    Matsukaze: track car 2019
Tanzawa, Japan, A7C957 F2CC8F 5E548E
    Mameshiba: micro 1967, city 1992, city 2014 Cross
    Donguri: van 1988, van 2019 Hybrid
    Suzuran: saloon 1984, saloon 2009 Hybrid, saloon 2020 Hydro
    Tampopo: hatch 1996, hatch 2013 Hybrid
    Yuzu: roadster 1991 Turbo
    Kinoko: micro 1985
Minazuki, Japan, 386641 BC4749 E9ECEF
    Yamabiko: off-roader 1983 Diesel, off-roader 2007, off-roader 2021
    Kamoshika: saloon 1994 Rally, fast saloon 2006 Rally
    Nogiku: estate 1998 4x4, estate 2018 4x4
    Okojo: suv 1997, suv 2019 Hybrid
    Iwana: pickup 1987, pickup 2013 Diesel
Alpstern, Switzerland, D8E2EC 9D0208 22333B
    Firnlicht: hypercar 2019 Electric
    Nordwand: tourer 1973, tourer 2014 Winter
    Bergsee: saloon 1966, limousine 2016 4x4
Vltavan, CzechRepublic, 2A6F97 F4A261 F8F9FA
    Kamzik: hatch 1978, hatch 1995 Rally, hatch 2011 Diesel
    Lipka: estate 2000 Diesel, estate 2019
    Rusalka: limousine 1936, limousine 1974 V8
    Sokolik: roadster 1958, coupe 1976 Rally
    Jiskra: city 1980, hot hatch 2014
Almadora, Spain, FFD400 AA151B 6D6875
    Girasol: hatch 1984, hot hatch 2001, hot hatch 2019
    Azahar: saloon 1992 Diesel, saloon 2013
    Golondrina: tourer 1953, supercar 2010
    Candil: city 1973, city 2018 Gas
    Romeral: mpv 1998 Diesel
    Cigarral: suv 2020
Tauernwerk, Austria, 556B2F 8B8C89 A4161A
    Murmel: off-roader 1962, off-roader 1995 Diesel
    Enzian: suv 1987, fast suv 2014 Diesel
    Almrausch: track car 2009, track car 2020 S
Fjallborg, Sweden, 005B99 FECC02 B0BEC5
    Vinterled: estate 1973, estate 1995 Turbo, estate 2018 Winter
    Bjorkdal: saloon 1967, saloon 1987 Turbo, saloon 2014 Diesel
    Renskog: suv 2004 Diesel, suv 2021 Electric
    Lomvi: hypercar 2007, hypercar 2020
    Ripa: roadster 1960
    Storlom: mpv 2008
Drakenveld, SouthAfrica, B5651D 007749 1D1D1B
    Bergwind: roadster 1966, track car 2015 V8
    Suurveld: pickup 1981, pickup 2007 Diesel
    Hadeda: off-roader 2016 V8
Jinluan, China, DE2910 FFDE00 3D5A80
    Baihe: saloon 2008, saloon 2020 Electric
    Moyu: suv 2013, suv 2022 Electric
    Chunlei: supercar 2018 Electric, hypercar 2022 Electric
    Qiulu: city 2010, city 2021 Electric
    Feiyan: roadster 2021 Electric
    Yunque: mpv 2015
Itavera, Brazil, 009739 FEDD00 012169
    Sabia: hatch 1981 Ethanol, hatch 2006 Ethanol
    Jatoba: pickup 1994, pickup 2015 Ethanol
    Pitanga: coupe 1979, coupe 2012 Ethanol
    Jabuti: buggy 1976, buggy 2003
    Curio: city 1988 Ethanol
    Ararinha: saloon 2019 Ethanol
Zuidervaart, Netherlands, FF7F00 1E3D58 EDEDED
    Grutto: roadster 1999, track car 2013 Turbo
    Kievit: micro 1966, micro 2020 Electric
    Duinpad: buggy 2017 Electric
Jadranik, Croatia, 1B98E0 F1F5F2 13293D
    Munja: hypercar 2016 Electric, hypercar 2022 Electric
    Galebar: cabrio 1983, roadster 2014 Electric
Cedarine, Lebanon, 00A651 EE161F 2D2D2D
    Qadisha: hypercar 2014
    Sannine: fast suv 2017 V8
Saebyeok, SouthKorea, 003478 C60C30 C7CCD1
    Dallae: hatch 1987, hatch 2008, hot hatch 2020
    Haetbit: saloon 1999, saloon 2016 Hybrid, saloon 2021 Hydro
    Solbaram: suv 2003 Diesel, suv 2018
    Kkachi: city 1998, city 2017
    Jebi: coupe 2009, fast saloon 2019 Turbo
    Maru: mpv 2006 Gas
    Jangseung: off-roader 1993
Barqan, UAE, D4AF37 111111 F4F1DE
    Rimal: buggy 2010 V8, off-roader 2020 V8
    Sarab: hypercar 2017, hypercar 2021 Open
Wairoto, NewZealand, 000000 00B2A9 F5F5F5
    Weka: track car 1988, track car 2017
    Kotuku: supercar 1995, coupe 1970
    Ruru: estate 1982 Cross, suv 2012 Hybrid
Serindit, Malaysia, 010066 FFCC00 CC0001
    Merbok: saloon 1986, saloon 2010
    Ciku: city 1995, city 2016
    Tenggiri: hot hatch 2005, coupe 2018
Tecolote, Mexico, 006341 C8102E EAD7BB
    Chapulin: micro 1974, hatch 2004
    Cenzontle: track car 2012, supercar 2019
    Nopalito: pickup 1999
    Huarache: buggy 1969
Pamperra, Argentina, 74ACDF F6B40E FFFFFF
    Hornero: saloon 1970, saloon 2002 Gas
    Carancho: muscle 1969, muscle 1978 Turbo
    Ceibo: pickup 1977, pickup 2017 Diesel
Skagenholm, Denmark, C60C30 FFFFFF 2C3539
    Havskum: hypercar 2009 Turbo, hypercar 2018
    Klitfyr: cabrio 2003, tourer 2021 Electric
    Terne: micro 1987 Electric, city 2019 Electric
"""

# Stock cars that the player can have tuned into a better car. The script makes that car too.
TUNED = ["Nuthatch 2004", "Pappel 2013", "Akatombo 1993", "Haymaker 2006", "Vinterled 1995", "Hochwald 1986"]

# Cars that are in no pack, and can only be won.
PRIZES = ["Sciabola 2005", "Harukaze 1990", "Belvigne 1938", "Limoncina 2012", "Quoll 2016", "Lomvi 2007",
          "Toupie 1949", "Abbotswick 1935", "Girandola 1957", "Terne 1987", "Munja 2022", "Kamoshika 2006",
          "Bandicoot 2009", "Boomtown 1959"]

# Cars that other data and tools name by their GUID.
GUIDS = {
    "Ahorn 2018": "0023ce9f-f176-4b5b-b2dd-caa6332d0c91",      # drives against all cards in the search for a play order
    "Ricochet 2018": "ada5edda-e125-428c-8ea3-165c50dd056f",   # the hand that measures how hard the campaign is
    "Eisvogel 1999": "6cb72d64-e471-458a-a38d-eed3fd78a23d",
    "Moorman 2014": "9778a5ca-165b-47c5-89af-eeeb9e5ea58f",
    "Haymaker 2020": "1a0c9030-1e3c-4d3b-936b-cc0d67ada1cd",
    "Nogiku 2018": "470dae28-c346-4775-82b0-11ba121081d1",
    "Harukaze 1990": "36593190-1cf7-4be9-83d7-43211e24bdcd",   # an event's prize
    "Hayase 2015": "f1008acd-59af-4dd2-86dd-ba998910bf27",     # rewards of the achievements
    "Yudachi 2017": "3ac4343e-9821-48fb-b2e7-72ed8b0d0aa2",
    "Clairvigny 2019": "44863515-a98e-423c-899c-44f697478974",  # a convertible, which the older opening needs
}

# Each tag has its name, bit, whether it is visible, its colour and priority, when it is shown, and which cars have it.
ALWAYS = ("01/01/2015 00:00:00", "01/01/2100 00:00:00")
TAGS = [
    ("Pre-Seventies", 0, True, "C9A227FF", 2, ALWAYS, lambda c: c["Year"] < 1970),
    ("Seventies and Eighties", 1, True, "E07A5FFF", 2, ALWAYS, lambda c: 1970 <= c["Year"] < 1990),
    ("Nineties and Noughties", 2, True, "3D9BE9FF", 2, ALWAYS, lambda c: 1990 <= c["Year"] < 2010),
    ("Modern", 3, True, "8D99AEFF", 1, ALWAYS, lambda c: c["Year"] >= 2010),
    ("Plugged In", 4, True, "34D17BFF", 6, ALWAYS, lambda c: c["Fuel"] in ("Electric", "Hydrogen")),
    ("Open Air", 5, True, "66C7F4FF", 5, ALWAYS,
     lambda c: {c["Primary Body Style"], c["Secondary Body Style"]} & {"Convertible", "Roadster", "Cabriolet"}),
    ("Mud and Dust", 6, True, "8B5E34FF", 7, ALWAYS, lambda c: c["Tyres"] == "Offroad"),
    ("Pocket Rocket", 7, True, "FF5A36FF", 8, ALWAYS, lambda c: c["kind"] == "hot hatch"),
    ("Thunder Road", 8, True, "D6336CFF", 8, ALWAYS, lambda c: c["kind"] == "muscle"),
    ("Featherweight", 9, True, "F4F1DEFF", 4, ALWAYS, lambda c: c["Mass"] < 900),
    ("School Run", 10, True, "FFC043FF", 3, ALWAYS, lambda c: c["kind"] in ("mpv", "estate", "suv")),
    ("Over Two Hundred", 11, True, "7C41EFFF", 9, ALWAYS, lambda c: c["top speed"] >= 200),
    ("Winter Cup", 12, True, "BFE3FFFF", 10, ("01/12/2026 00:00:00", "01/03/2027 00:00:00"),
     lambda c: c["Drive Type"] == "4WD" and c["Tyres"] == "All-Surface"),
    ("Tuner Base", 40, False, "FFFFFFFF", -1, ALWAYS, lambda c: c["Licence Type"] != "Single"),
]


def between(points, year):
    """The values for a year, interpolated between two rows of a table of (year, value...)."""
    year = min(max(year, points[0][0]), points[-1][0])
    for low, high in zip(points, points[1:]):
        if year <= high[0]:
            share = (year - low[0]) / (high[0] - low[0])
            return [a + (b - a) * share for a, b in zip(low[1:], high[1:])]


def time_to(speed, watts, mass, drag, traction, gearshift):
    """The seconds that a car needs from rest to `speed`, in mph, on a dry and level road."""
    v, t = 0.0, gearshift
    while v < speed * MPH:
        push = min(traction * 9.81, watts / (mass * max(v, 1)))
        v += (push - drag * v * v / mass - 0.12) * 0.005
        t += 0.005
    return t


def accelerate(car, watts, drag, traction, top):
    """The columns Accel 0 to 2: the times at which the car reaches two speeds and its top speed.

    The game fits a curve v = top (1 - (1 + t/B)^-A) to these points. They lie on such a curve exactly, and the last
    time is when the car is within 1 mph of its top speed, so that the game finds the same curve again.
    """
    first = 60 if top >= 66 else round(top * 0.6)
    second = 100 if top >= 112 else 70 if top >= 80 else round(top * 0.85)
    gearshift = 0.05 if car["Engine Type"] == "Electric" else 0.25
    t1, t2 = (time_to(speed, watts, car["Mass"], drag, traction, gearshift) for speed in (first, second))

    def b(a):
        return t1 / ((1 - first / top) ** (-1 / a) - 1)

    def to_top(a):
        return 1.1 * b(a) * (top ** (1 / a) - 1)

    t1 = round(t1, 2)
    shapes = [a / 100 for a in range(350, 901) if to_top(a / 100) < 115] or [9]
    a = min(shapes, key=lambda a: abs(top * (1 - (1 + t2 / b(a)) ** -a) - second))
    t2 = b(a) * ((1 - second / top) ** (-1 / a) - 1)
    car["0-60"] = t1 if first == 60 else t1 * 3
    return {"Accel 0": f"{t1:g},{first}", "Accel 1": f"{t2:.2f},{second}", "Accel 2": f"{to_top(a):.1f},{top}"}


def drive(car, drag_coefficient):
    """Adds the performance that follows from weight, power, drag and tyres."""
    driven = {"FWD": 0.58, "RWD": 0.72, "4WD": 1.0}[car["Drive Type"]]
    sticky = {"Slicks": 1.45, "HiPerformance": 1.2, "Tourism": 0.95, "All-Surface": 0.95, "Offroad": 0.85}[car["Tyres"]]
    sticky *= 0.75 + 0.25 * min(1, max(0, (car["Year"] - 1950) / 50))
    drag = 0.6 * drag_coefficient * car["Width"] * car["Height"] * 0.85
    watts = car["Horsepower"] * 745.7
    electric = car["Engine Type"] == "Electric"
    top = (watts * 0.85 / drag) ** (1 / 3) / MPH * (0.82 if electric else 0.97)
    is_limited = car["kind"] in ("fast saloon", "limousine", "fast suv") and car["Year"] >= 1986 and top > 155
    top = 155 if is_limited else round(top)
    car.update(accelerate(car, watts * (0.84 if electric else 0.7), drag, driven * sticky, top))
    car.update({"Cd": round(drag_coefficient, 2), "Speed Limiter": 155 if is_limited else 0, "top speed": top,
                "60-0 Distance": round(26.8224 ** 2 / (2 * 9.81 * sticky * 0.88), 1), "60-0 Time": 0})


def engine_type(car, version):
    if car["Fuel"] in ("Electric", "Hydrogen"):
        return "Electric"
    if car["kind"] in ("track car", "hypercar"):
        return "Motorsport"
    if version == "V8" or car["Horsepower"] >= 380:
        return "V8"
    return "V6" if car["Horsepower"] >= 190 else "V4"


def make_car(maker, model, words, colour):
    """Makes one car of a model's list. `words` are its kind, year and version, for example "hot hatch 2004 GT"."""
    at = next(i for i, word in enumerate(words) if word.isdigit())
    kind, year, version = " ".join(words[:at]), int(words[at]), " ".join(words[at + 1:])
    mass, power, drag, width, height, grip, driven, tyres, clearance, seats, engine, body = KINDS[kind]
    heavier, stronger, grippier, replaced = VERSIONS[version]
    power_then, mass_then, grip_then, drag_then = between(YEARS, year)
    name = f"{model} {year}"
    chance = zlib.crc32(name.encode())  # a number that looks random, but is always the same for a car
    car = {
        "kind": kind, "Model": f"{model} {version}".strip(), "Year": year, "Country": maker["Country"],
        "Card GUID": GUIDS.get(name) or str(uuid.uuid5(IDENTITIES, f"{maker['Manufacturer Name']} {name} {version}")),
        "Manufacturer GUID": maker["Manufacturer GUID"], "Manufacturer Display Name": "", "Collection": 1,
        "Card Type": "Prize" if name in PRIZES else "Normal", "Licence Type": "Single",
        "Car Type": "Ultimate" if kind == "hypercar" else "Special" if name in PRIZES else "Standard",
        "Primary Body Style": body, "Secondary Body Style": "None", "Fuel": "Petrol", "Engine Position": engine,
        "Drive Type": driven, "Tyres": tyres, "Ground Clearance": clearance, "Seats": seats,
        "Width": round(width * (0.94 if year < 1975 else 1), 2), "Height": height,
        "Mass": round(mass * heavier * mass_then * (0.97 + chance % 7 / 100)),
        "Horsepower": round(power * stronger * power_then * (0.94 + chance // 7 % 13 / 100)),
        "Grip": round(min(max(grip + grippier + grip_then + chance // 91 % 5 - 2, 25), 112)),
        "Use Default Image": "FALSE", "Model Scale": 1, "Color": colour,
        "Description": "CARDESCRIPTION_" + kind.upper().replace(" ", "").replace("-", ""),
    }
    car.update(replaced)
    car["Engine Type"] = engine_type(car, version)
    drive(car, drag * drag_then)
    has_helpers = kind not in ("track car", "buggy")
    climbs = {"Offroad": 50, "All-Surface": 25}.get(car["Tyres"], 0) + (20 if car["Drive Type"] == "4WD" else 0)
    car.update({
        "Torque": round(car["Horsepower"] * (1.9 if car["Fuel"] in ("Electric", "Diesel") else 1.25)),
        "Agility": round(min(max(1500 / car["Mass"], 0.7), 1.8), 2),
        "Hill ability": climbs + round(min(60 * car["Horsepower"] / car["Mass"], 20)),
        "Traction Control": str(has_helpers and year >= 1996).upper(), "ABS": str(has_helpers and year >= 1990).upper(),
        "PF Acc. Snow": 1.15 if version in ("Winter", "Rally") else "",
        "PF Cornering Snow": 1.15 if version == "Winter" else "",
        "PF Cornering Gravel": 1.12 if version == "Rally" else "",
        "PF Braking AsphaltWet": 0.9 if year < 1990 else "",
    })
    car["Image Name"] = car["Game Car Model"] = f"{maker['Image Name']}_{car['Model']}_{year}".replace(" ", "_")
    return car


def worth(car):
    """How much a car helps in a hand: its acceleration, top speed and grip, and what it can do off the asphalt."""
    elsewhere = {"Offroad": 1.0, "All-Surface": 0.85}.get(car["Tyres"], 0) + (0.5 if car["Drive Type"] == "4WD" else 0)
    return (1.15 * math.log(30 / car["0-60"]) + 0.9 * math.log(car["top speed"] / 60) +
            1.6 * math.log(car["Grip"] / 50) + 0.22 * elsewhere)


def rate(cars):
    """Gives each car a hand rating from 10 to 100 and a tier, by the order of their worth. High ratings are rare."""
    for place, car in enumerate(sorted(cars, key=worth)):
        share = place / (len(cars) - 1)
        car["Hand Rating"] = round(10 + 60 * share + 30 * share ** 8)
        car["Tier"] = 1 + sum(car["Hand Rating"] >= limit for limit in (20, 30, 40, 50, 62, 78))


def tag(cars):
    for car in cars:
        own = [(name, bit) for name, bit, *_, has in TAGS if has(car)]
        car["Tag Names"] = ", ".join(name for name, _ in own)
        car["Tags"] = f"&0x{sum(1 << bit for _, bit in own):x}"


def make_all():
    makers, cars, colours = [], [], []
    for line in MAKERS.strip().splitlines():
        if not line.startswith(" "):
            name, country, colours = line.split(", ")
            colours = colours.split()
            makers.append({"Manufacturer GUID": str(uuid.uuid5(IDENTITIES, name)), "Manufacturer Name": name,
                           "Image Name": name, "Country": country})
            continue
        model, versions = line.strip().split(": ")
        for words in versions.split(", "):
            car = make_car(makers[-1], model, words.split(), colours[len(cars) % len(colours)])
            cars.append(car)
            if f"{model} {car['Year']}" in TUNED:
                completed = [car["kind"], str(car["Year"]), "Atelier"]
                car["Licence Type"] = "StockDual"
                cars.append(make_car(makers[-1], model, " ".join(completed).split(), colours[0]))
                cars[-1]["Licence Type"] = "CompletedDual"
    rate(cars)
    tag(cars)
    return makers, cars


# The order matters to the game, which reads a row from left to right: messages about a refused cell quote the car's
# name, and the tags are checked against the tag names.
CAR_COLUMNS = (
    "Card GUID,Manufacturer GUID,Manufacturer Display Name,Model,Year,Tier,Hand Rating,Collection,Card Type,Car Type,"
    "Licence Type,Country,Primary Body Style,Secondary Body Style,Fuel,Engine Type,Engine Position,Drive Type,Tyres,"
    "Ground Clearance,Seats,Horsepower,Torque,Mass,Width,Height,Cd,Accel 0,Accel 1,Accel 2,Speed Limiter,60-0 Distance,"
    "60-0 Time,Grip,Agility,Hill ability,Traction Control,ABS,PF Acc. Snow,PF Cornering Snow,PF Cornering Gravel,"
    "PF Braking AsphaltWet,Image Name,Use Default Image,Game Car Model,Model Scale,Color,Description,Tag Names,Tags")


def write(name, columns, rows):
    with open(name + ".csv", "w", newline="", encoding="utf-8") as file:
        sheet = csv.DictWriter(file, columns.split(","), extrasaction="ignore", lineterminator="\n")
        sheet.writeheader()
        sheet.writerows(rows)


def write_tags():
    write("CarTags", "Tag Name,Bit Value,Visible,Color,Order,Show Priority,Image Name,Show Date,Hide Date",
          [{"Tag Name": name, "Bit Value": f"{1 << bit:x}", "Visible": str(visible).upper(), "Color": colour,
            "Order": order, "Show Priority": priority, "Image Name": "CarTag_" + name.replace(" ", "_"),
            "Show Date": show, "Hide Date": hide}
           for order, (name, bit, visible, colour, priority, (show, hide), _) in enumerate(TAGS, 1)])


def write_ranking(cars):
    """Writes what a card is worth in the analytics: its hand rating, and a share of it for each upgrade stage."""
    write("CarRanking", "CarGUID,BaseScore,EngineCoefficient,WeightCoefficient,ChassisCoefficient",
          [{"CarGUID": car["Card GUID"], "BaseScore": car["Hand Rating"],
            "EngineCoefficient": round(car["Hand Rating"] * 0.06, 1),
            "WeightCoefficient": round(car["Hand Rating"] * 0.03, 1),
            "ChassisCoefficient": round(car["Hand Rating"] * 0.04, 1)} for car in cars])


def write_words(cars):
    words = [sorted({car[column] for car in cars}) for column in ("Country", "Drive Type", "Fuel")]
    write("CarEnums", "Countries,Drive Types,Fuel",
          [dict(zip(("Countries", "Drive Types", "Fuel"), row)) for row in itertools.zip_longest(*words, fillvalue="")])


PAGE = """<!DOCTYPE html>
<html>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width">
<title>Gridlane: The makers · Die Hersteller</title>
<link rel="stylesheet" href="style.css">
<main>
<section lang="en">
<h1>The makers</h1>
<p>All makers and cars in Gridlane are invented, so there is nothing else about them on the web. These are all their
cars.</p>
</section>
<section lang="de">
<h1>Die Hersteller</h1>
<p>Alle Hersteller und Autos in Gridlane sind erfunden, darum steht sonst im Netz nichts über sie. Dies sind alle ihre
Autos.</p>
</section>
%s</main>
</html>
"""


def write_page(makers, cars):
    """Each maker has a section, to which the back of its cards leads."""
    sections = ""
    for maker in makers:
        models = {}
        for car in cars:
            if car["Manufacturer GUID"] == maker["Manufacturer GUID"]:
                models.setdefault(car["Model"], []).append(car["Year"])
        lines = "".join(f"<li>{model} {', '.join(map(str, sorted(set(years))))}</li>\n" for model, years in models.items())
        name = maker["Manufacturer Name"]
        sections += f'<section id="{name}">\n<h2>{name}</h2>\n<ul>\n{lines}</ul>\n</section>\n'
    with open("../pages/makers.html", "w", encoding="utf-8") as file:
        file.write(PAGE % sections)


def main():
    makers, cars = make_all()
    write("Cars", CAR_COLUMNS, cars)
    write("CarManufacturers", "Manufacturer GUID,Manufacturer Name,Image Name", makers)
    write_tags()
    write_ranking(cars)
    write_words(cars)
    write_page(makers, cars)
    print(f"{len(cars)} cars of {len(makers)} makers")


if __name__ == "__main__":
    argparse.ArgumentParser(description=__doc__).parse_args()
    main()
