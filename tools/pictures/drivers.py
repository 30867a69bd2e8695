"""The faces of the computer's drivers in events and clubs. They are drawn like the bosses, with random clothes and
hair, on a plain colour."""
import functools
import random

from PIL import Image

from campaign_bosses import Boss, Portrait

FACES, SIZE = 24, 256
SKINS = ["#F6D4BC", "#F0C4A4", "#E4AC88", "#D8986C", "#B87850", "#8C583A", "#7A4C34"]
HAIRS = ["#241C1C", "#3A2420", "#8A5230", "#B8482A", "#D8A850", "#ECD498"]
CLOTHES = ["#D8402E", "#2460B8", "#1FA89A", "#F4B71E", "#E8E8EC", "#22222E", "#8C3CA0", "#4A6444"]
BACKGROUNDS = ["#2F6FB0", "#2C8C74", "#B8683A", "#6C54B0", "#A8485C", "#4A6480", "#A08A34"]


def draw_driver(is_woman, number):
    chance = random.Random(number * 2 + is_woman)
    skin = SKINS[number % len(SKINS)]
    coat, trim = chance.sample(CLOTHES, 2)
    is_old = chance.random() < 0.15
    cuts = ["bob", "long", "braid", "curls", "bun"] if is_woman else ["short", "quiff", "spiky"]
    cut = cuts[number % len(cuts)]
    wears_hat = cut in ("short", "bob", "braid") and chance.random() < 0.5
    driver = Boss(skin, "#B8B4B4" if is_old else chance.choice(HAIRS[:2] if skin in SKINS[4:] else HAIRS), cut, coat, trim,
                  chance.choice(["overalls", "overalls", "jacket", "scarf"]), chance.choice(["#4A3020", "#4A7A9C", "#4C8450"]),
                  lips=chance.choice(["#B04448", "#C8646A", "#8C2440"]) if is_woman else "",
                  beard="" if is_woman else chance.choice(["", "", "stubble", "moustache", "full"]),
                  hat=chance.choice([("woolly", coat), ("goggles", "#6CA8C8")]) if wears_hat else (),
                  glasses=chance.choice(["", "", "", "", "round", "square", "dark"]),
                  smile=chance.uniform(0.3, 1.4), frown=chance.uniform(-0.2, 0.7), is_old=is_old)
    bust = Portrait(driver).picture().crop((40, 60, 600, 620))
    picture = Image.new("RGBA", bust.size, chance.choice(BACKGROUNDS))
    picture.alpha_composite(bust)
    return picture.resize((SIZE, SIZE), Image.LANCZOS)


PICTURES = {f"drivers/{sex}{number + 1:02}.jpg": functools.partial(draw_driver, sex == "Woman", number)
            for sex in ("Woman", "Man") for number in range(FACES)}
