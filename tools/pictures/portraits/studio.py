"""Runs the shaders that draw a car. It needs neither a window nor a graphics card."""
import functools
import os
import pathlib

os.environ.update(PYOPENGL_PLATFORM="egl", EGL_PLATFORM="surfaceless")

import numpy as np
from OpenGL import EGL, GL
from OpenGL.GL import shaders
from PIL import Image

from .settings import PIT_LANE, camera, card_scene, lights_of
from .terms import FORMS

SIZE = (600, 420)
FILM = (2560, 1792)  # the largest picture that can be drawn
WHOLE_PICTURE = "#version 330\nvoid main() { gl_Position = vec4(gl_VertexID == 1 ? 3 : -1, gl_VertexID == 2 ? 3 : -1, 0, 1); }"


@functools.cache
def open_studio():
    display = EGL.eglGetDisplay(EGL.EGL_DEFAULT_DISPLAY)
    EGL.eglInitialize(display, None, None)
    EGL.eglBindAPI(EGL.EGL_OPENGL_API)
    context = EGL.eglCreateContext(display, EGL.EGLConfig(), EGL.EGL_NO_CONTEXT, None)
    EGL.eglMakeCurrent(display, EGL.EGL_NO_SURFACE, EGL.EGL_NO_SURFACE, context)
    GL.glBindFramebuffer(GL.GL_FRAMEBUFFER, GL.glGenFramebuffers(1))
    film = GL.glGenRenderbuffers(1)
    GL.glBindRenderbuffer(GL.GL_RENDERBUFFER, film)
    GL.glRenderbufferStorage(GL.GL_RENDERBUFFER, GL.GL_RGBA8, *FILM)
    GL.glFramebufferRenderbuffer(GL.GL_FRAMEBUFFER, GL.GL_COLOR_ATTACHMENT0, GL.GL_RENDERBUFFER, film)


def switches(form, is_open, is_cut_out=False):
    """The first lines of each shader for such cars."""
    values = dict(zip(FORMS, range(len(FORMS))), FORM=form, IS_OPEN=int(is_open), IS_CUT_OUT=int(is_cut_out))
    return "#version 330\n" + "".join(f"#define {name} {value}\n" for name, value in values.items())


@functools.cache
def program(form, is_open, is_cut_out):
    source = switches(form, is_open, is_cut_out)
    for name in ("shape", "surface", "portrait"):
        source += (pathlib.Path(__file__).parent / f"{name}.glsl").read_text()
    return shaders.compileProgram(shaders.compileShader(WHOLE_PICTURE, GL.GL_VERTEX_SHADER),
                                  shaders.compileShader(source, GL.GL_FRAGMENT_SHADER))


def send(shader, figures):
    GL.glUseProgram(shader)
    for name, value in figures.items():
        values = np.atleast_1d(value).astype(float)
        getattr(GL, f"glUniform{len(values)}f")(GL.glGetUniformLocation(shader, name), *values)


def expose(car, scene, size, is_cut_out=False):
    open_studio()
    shader = program(car.form, car.is_open, is_cut_out)
    fine = (size[0] * 2, size[1] * 2)  # drawn larger, for smooth edges
    GL.glViewport(0, 0, *fine)
    send(shader, dict(car.figures, **scene, pixels=fine))
    GL.glDrawArrays(GL.GL_TRIANGLES, 0, 3)
    rows = GL.glReadPixels(0, 0, *fine, GL.GL_RGBA, GL.GL_UNSIGNED_BYTE)
    return Image.frombytes("RGBa", fine, rows).transpose(Image.FLIP_TOP_BOTTOM).resize(size, Image.LANCZOS).convert("RGBA")


def photograph(car):
    """The car in a setting, as its card shows it."""
    return expose(car, card_scene(car, SIZE[0] / SIZE[1]), SIZE).convert("RGB")


def cut_out(car, width):
    """The car at night without its surroundings, to be put into another picture. It keeps its shadow and its mirror
    image."""
    size = (width, width * SIZE[1] // SIZE[0])
    return expose(car, dict(lights_of(PIT_LANE), seed=1, **camera(car, size[0] / size[1])), size, is_cut_out=True)
