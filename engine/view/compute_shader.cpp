/*
 * Compiles kernels from one GLSL source and runs them on buffers of the graphics card. FindKernel
 * builds a program for a kernel when it is first asked for, and returns its index in m_kernels,
 * which SetBuffer and Dispatch take as the kernel's number. SetBuffer ties a block to the binding
 * point of the same index and remembers the buffer there; Dispatch binds what is remembered, sends
 * the floats and starts the groups.
 */
#include "engine/view/compute_shader.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <stdexcept>

#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/view/window.h"

namespace engine {

DESCRIBED(ComputeShader)

namespace {

const bool s_loadable = Assets::Register<ComputeShader>(
    {"shaders/compute", {".comp"}, [](const std::filesystem::path& file, const std::string& name) -> Assets::Maker {
         return
             [name, source = File::Read(file).value_or("")] { return std::make_shared<ComputeShader>(name, source); };
     }});

void RequireSupport() {
    if (!ComputeShader::IsSupported()) {
        throw std::runtime_error("This graphics driver has no compute shaders");
    }
}

unsigned MakeProgram(const std::string& source, const std::string& name) {
    const char* text = source.c_str();
    // This compiles and links in one call and copies the compiler's messages into the program's
    // log, so the link status covers both.
    unsigned program = glCreateShaderProgramv(GL_COMPUTE_SHADER, 1, &text);
    int isLinked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
    if (!isLinked) {
        char message[4096] = "";
        glGetProgramInfoLog(program, sizeof message, nullptr, message);
        glDeleteProgram(program);
        throw std::runtime_error("The compute shader '" + name + "' can't be compiled: " + message);
    }
    return program;
}

}  // namespace

ComputeBuffer::ComputeBuffer(size_t count, size_t stride) : m_count(count), m_stride(stride) {
    // Comes before the buffer is made: the destructor doesn't run when a constructor throws.
    RequireSupport();
    std::vector<std::byte> zeros(count * stride);
    glGenBuffers(1, &m_handle);
    BindFor(zeros.size());
    glBufferData(GL_SHADER_STORAGE_BUFFER, std::ssize(zeros), zeros.data(), GL_DYNAMIC_COPY);
}

ComputeBuffer::~ComputeBuffer() {
    glDeleteBuffers(1, &m_handle);
}

void ComputeBuffer::BindFor(size_t bytes) const {
    // For 10 entries of 16 bytes, 160 bytes pass and 161 throw.
    if (bytes > m_count * m_stride) {
        throw std::out_of_range("The compute buffer is too small for " + std::to_string(bytes) + " bytes");
    }
    glBindBuffer(GL_SHADER_STORAGE_BUFFER, m_handle);
}

void ComputeBuffer::Write(std::span<const std::byte> bytes) {
    BindFor(bytes.size());
    glBufferSubData(GL_SHADER_STORAGE_BUFFER, 0, std::ssize(bytes), bytes.data());
}

void ComputeBuffer::Read(std::span<std::byte> bytes) const {
    BindFor(bytes.size());
    glGetBufferSubData(GL_SHADER_STORAGE_BUFFER, 0, std::ssize(bytes), bytes.data());
}

bool ComputeShader::IsSupported() {
    Window::Get();  // there must be a drawing context
    // epoxy counts 10 for each major version, so 43 is OpenGL 4.3, the first with compute shaders.
    return epoxy_gl_version() >= 43;
}

ComputeShader::ComputeShader(std::string shaderName, std::string source)
    : name(std::move(shaderName)), m_source(std::move(source)) {}

ComputeShader::~ComputeShader() {
    for (const Kernel& kernel : m_kernels) {
        glDeleteProgram(kernel.program);
    }
}

int ComputeShader::FindKernel(const std::string& kernelName) {
    if (auto known = std::ranges::find(m_kernels, kernelName, &Kernel::name); known != m_kernels.end()) {
        return static_cast<int>(known - m_kernels.begin());
    }
    // The line break ends the name, so that asking for Move doesn't find a kernel called MoveAll.
    if (m_source.find("#pragma kernel " + kernelName + "\n") == std::string::npos) {
        throw std::runtime_error("The compute shader '" + name + "' has no kernel '" + kernelName + "'");
    }
    RequireSupport();
    // The line directive makes the compiler count lines as the source has them, in spite of the
    // version put before it.
    unsigned program =
        MakeProgram("#version 430 core\n#line 1\n" + m_source + "\nvoid main() { " + kernelName + "(); }\n", name);
    int blocks = 0;
    glGetProgramInterfaceiv(program, GL_SHADER_STORAGE_BLOCK, GL_ACTIVE_RESOURCES, &blocks);
    // Entries are only ever added, so a number once returned stays valid. The pointers start
    // empty, and Dispatch throws until SetBuffer has filled each.
    m_kernels.push_back({kernelName, program, std::vector<std::weak_ptr<ComputeBuffer>>(blocks)});
    return static_cast<int>(m_kernels.size()) - 1;
}

void ComputeShader::SetBuffer(int kernel, const std::string& block, const std::shared_ptr<ComputeBuffer>& buffer) {
    Kernel& user = m_kernels.at(kernel);
    unsigned index = glGetProgramResourceIndex(user.program, GL_SHADER_STORAGE_BLOCK, block.c_str());
    if (index != GL_INVALID_INDEX) {
        glShaderStorageBlockBinding(user.program, index, index);
        user.buffers.at(index) = buffer;
    } else if (m_source.find("buffer " + block + " ") == std::string::npos) {  // some drivers drop unused ones
        throw std::runtime_error("The compute shader '" + name + "' has no buffer '" + block + "'");
    }
}

void ComputeShader::Dispatch(int kernel, int groupsX, int groupsY, int groupsZ) {
    const Kernel& running = m_kernels.at(kernel);
    for (unsigned index = 0; index < running.buffers.size(); ++index) {
        std::shared_ptr<ComputeBuffer> buffer = running.buffers[index].lock();
        if (!buffer) {
            throw std::logic_error("The kernel '" + running.name + "' of '" + name + "' lacks one of its buffers");
        }
        glBindBufferBase(GL_SHADER_STORAGE_BUFFER, index, buffer->m_handle);
    }
    glUseProgram(running.program);
    for (const auto& [uniform, value] : m_floats) {
        // A kernel that doesn't use a float has location -1 for it, which OpenGL ignores.
        glUniform1f(glGetUniformLocation(running.program, uniform.c_str()), value);
    }
    glDispatchCompute(groupsX, groupsY, groupsZ);
    // Lets later kernels and the copies in Read and Write see what this one has written.
    glMemoryBarrier(GL_SHADER_STORAGE_BARRIER_BIT | GL_BUFFER_UPDATE_BARRIER_BIT);
}

}  // namespace engine
