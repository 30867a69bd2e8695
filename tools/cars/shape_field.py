"""Asks the shaders that give a car its shape and its surface about many points at once."""
import functools
import pathlib

import numpy as np
from portraits import studio  # before OpenGL, because it chooses the platform
from OpenGL import GL
from OpenGL.GL import shaders

WIDE = 2048  # how many points a row of the answers has

# What isn't cut with the half of the car that gets a mirror image: the wheels turn, and there is only one driver.
APART = ("    join(nearest, wheelShape(wheelSpace(p, side)), WHEEL);\n", "    join(nearest, oneSided.x, oneSided.y);\n")

# The questions: the distance to the car and the nearest part; the direction away from the surface, and the distance; how
# much of the sky a point sees; its colour in the livery; the same for a point on a wheel, and on the number plate.
DISTANCE, AWAY, SKY, COLOUR, WHEEL_COLOUR, PLATE_COLOUR = range(6)
QUESTIONS = f"""
uniform int question;
const int DISTANCE = {DISTANCE}, AWAY = {AWAY}, SKY = {SKY}, COLOUR = {COLOUR}, WHEEL_COLOUR = {WHEEL_COLOUR}, PLATE_COLOUR = {PLATE_COLOUR};
"""
# The plate isn't painted on the body, whose halves would have the same letters.
PLATE = ("    addPlate(s, p, side);\n", "    if (question == PLATE_COLOUR) addPlate(s, p, side);\n")
ASK = """
uniform int isDriver;
uniform sampler2D places, normals;
out vec4 answer;
vec2 shape(vec3 p) {
    if (isDriver == 1) return driversPlace(p);
    return car(p);
}
void main() {
    ivec2 at = ivec2(gl_FragCoord.xy);
    vec3 p = texelFetch(places, at, 0).xyz, n = texelFetch(normals, at, 0).xyz;
    vec2 here = shape(p);
    if (question == DISTANCE) answer = vec4(here, 0., 0.);
    if (question == COLOUR) answer = coded(shape(p - (here.x + .006) * n).y, p - here.x * n, n);  // a little inside, parts don't touch
    if (question == WHEEL_COLOUR) answer = coded(WHEEL, p, n);
    if (question == PLATE_COLOUR) answer = coded(BODY, vec3(0., p.yz), vec3(-1., 0., 0.));
    if (question != AWAY && question != SKY) return;
    answer = vec4(0., 0., 0., question == AWAY ? 0. : 1.);
    for (int k = 0; k < 4; ++k) {
        vec3 probe = 2. * vec3((k + 3) >> 1 & 1, k >> 1 & 1, k & 1) - 1.;
        float reach = .05 * sq(float(k + 1)) * .6;
        float away = shape(question == AWAY ? p + probe * .002 : p + n * reach).x;
        if (question == AWAY) answer += vec4(probe / .008, .25) * away; else if (k < 3) answer.w -= .36 * ramp(.8 - away / reach);
    }
}
"""


@functools.cache
def program(form, is_open):
    portraits, here = pathlib.Path(studio.__file__).parent, pathlib.Path(__file__).parent
    shape, surface, livery = (file.read_text() for file in (portraits / "shape.glsl", portraits / "surface.glsl", here / "livery.glsl"))
    for line in APART:
        assert line in shape
        shape = shape.replace(line, "")
    assert PLATE[0] in surface
    source = studio.switches(form, is_open) + QUESTIONS + shape + surface.replace(*PLATE) + livery + ASK
    return shaders.compileProgram(
        shaders.compileShader(studio.WHOLE_PICTURE, GL.GL_VERTEX_SHADER),
        shaders.compileShader(source, GL.GL_FRAGMENT_SHADER))


class ShapeField:
    """Only the one that was made last may be asked."""

    def __init__(self, car):
        studio.open_studio()
        self.program = program(car.form, car.is_open)
        studio.send(self.program, car.figures)
        GL.glUniform1i(GL.glGetUniformLocation(self.program, "normals"), 1)
        self.sheets = GL.glGenTextures(2)

    def ask(self, question, places, normals=None, is_driver=False):
        rows = max(-(-len(places) // WIDE), 1)
        for unit, values in enumerate([places] if normals is None else [places, normals]):
            sheet = np.zeros((rows * WIDE, 4), np.float32)
            sheet[:len(values), :3] = values
            GL.glActiveTexture(GL.GL_TEXTURE0 + unit)
            GL.glBindTexture(GL.GL_TEXTURE_2D, self.sheets[unit])
            GL.glTexParameteri(GL.GL_TEXTURE_2D, GL.GL_TEXTURE_MIN_FILTER, GL.GL_NEAREST)
            GL.glTexImage2D(GL.GL_TEXTURE_2D, 0, GL.GL_RGBA32F, WIDE, rows, 0, GL.GL_RGBA, GL.GL_FLOAT, sheet)
        frame, film = GL.glGenFramebuffers(1), GL.glGenRenderbuffers(1)
        GL.glBindFramebuffer(GL.GL_FRAMEBUFFER, frame)
        GL.glBindRenderbuffer(GL.GL_RENDERBUFFER, film)
        GL.glRenderbufferStorage(GL.GL_RENDERBUFFER, GL.GL_RGBA32F, WIDE, rows)
        GL.glFramebufferRenderbuffer(GL.GL_FRAMEBUFFER, GL.GL_COLOR_ATTACHMENT0, GL.GL_RENDERBUFFER, film)
        GL.glViewport(0, 0, WIDE, rows)
        GL.glUseProgram(self.program)
        for name, value in dict(question=question, isDriver=is_driver).items():
            GL.glUniform1i(GL.glGetUniformLocation(self.program, name), value)
        GL.glDrawArrays(GL.GL_TRIANGLES, 0, 3)
        answers = np.frombuffer(GL.glReadPixels(0, 0, WIDE, rows, GL.GL_RGBA, GL.GL_FLOAT), np.float32)
        GL.glDeleteFramebuffers(1, [frame])
        GL.glDeleteRenderbuffers(1, [film])
        return answers.reshape(-1, 4)[:len(places)].astype(float)
