// Programs of the graphics card that draw nothing: they compute on buffers.
#pragma once

#include <map>
#include <memory>
#include <ranges>
#include <span>
#include <string>
#include <vector>

#include "engine/core/describe.h"

namespace engine {

/// Memory of the graphics card for `count` entries of `stride` bytes each, all zero at first.
class ComputeBuffer {
public:
    /// Throws unless ComputeShader::IsSupported.
    ComputeBuffer(size_t count, size_t stride);
    ComputeBuffer(const ComputeBuffer&) = delete;
    ComputeBuffer& operator=(const ComputeBuffer&) = delete;
    ~ComputeBuffer();

    size_t Count() const { return m_count; }
    size_t Stride() const { return m_stride; }

    /// Both begin with the first entry, and throw for more bytes than the buffer holds. GetData waits for the kernels
    /// that write to it.
    void SetData(const std::ranges::contiguous_range auto& entries) { Write(std::as_bytes(std::span(entries))); }
    void GetData(std::ranges::contiguous_range auto& entries) const {
        Read(std::as_writable_bytes(std::span(entries)));
    }

private:
    friend class ComputeShader;
    void Write(std::span<const std::byte> bytes);
    void Read(std::span<std::byte> bytes) const;
    void BindFor(size_t bytes) const;

    size_t m_count;
    size_t m_stride;
    unsigned m_handle = 0;
};

/// An asset of data/shaders/compute, in GLSL. It names its kernels, which are functions without arguments:
///     #pragma kernel CSMain
///     layout(std430) buffer cars { Car car[]; };      SetBuffer(kernel, "cars", ...)
///     uniform float rounds;                           SetFloat("rounds", ...)
class ComputeShader : public Object {
    DESCRIBE(ComputeShader, Object, name)
public:
    /// Whether this driver has compute shaders. The game itself needs only OpenGL 3.3, which has none.
    static bool IsSupported();

    std::string name;

    ComputeShader() = default;
    ComputeShader(std::string shaderName, std::string source);
    ~ComputeShader() override;

    /// The number of a kernel, which is compiled on first use. Throws when there is no such kernel, or when it can't be
    /// compiled.
    int FindKernel(const std::string& kernelName);
    /// Sets a number for all kernels.
    void SetFloat(const std::string& uniform, float value) { m_floats[uniform] = value; }
    /// Connects a buffer with a block of the shader, and doesn't keep it alive. Throws when the shader has no block of
    /// that name.
    void SetBuffer(int kernel, const std::string& block, const std::shared_ptr<ComputeBuffer>& buffer);
    /// Runs a kernel in so many groups of threads. Throws unless every buffer that the shader declares was set for this
    /// kernel and still exists.
    void Dispatch(int kernel, int groupsX, int groupsY, int groupsZ);

private:
    struct Kernel {
        std::string name;
        unsigned program;
        std::vector<std::weak_ptr<ComputeBuffer>> buffers;  // by the index of their block
    };

    std::string m_source;
    std::vector<Kernel> m_kernels;
    std::map<std::string, float> m_floats;
};

}  // namespace engine
