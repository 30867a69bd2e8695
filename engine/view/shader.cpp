#include "engine/view/shader.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <charconv>
#include <iterator>
#include <optional>
#include <sstream>
#include <stdexcept>

#include "engine/assets/assets.h"
#include "engine/core/file.h"
#include "engine/view/graphics.h"
#include "engine/view/window.h"

namespace engine {

DESCRIBED(Shader)

namespace {

std::optional<std::string> ReadShaderFile(const std::string& name) {
    return File::Read(Assets::Root() / "shaders" / (name + ".glsl"));
}

/// The source with the files that it names in lines like #include "interface_base".
std::string WithIncludes(const std::string& source) {
    std::string whole;
    std::istringstream lines(source);
    for (std::string line; std::getline(lines, line);) {
        if (line.starts_with("#include \"")) {
            // The name starts after the 10 characters of `#include "` and ends before the next
            // quote.
            std::string name = line.substr(10, line.find('"', 10) - 10);
            std::optional<std::string> included = ReadShaderFile(name);
            if (!included) {
                throw std::runtime_error("There is no shader file '" + name + "' to include");
            }
            // Included files may include others. Nothing remembers what was already pasted in, so
            // a file named twice appears twice.
            whole += WithIncludes(*included);
        } else {
            whole += line + "\n";
        }
    }
    return whole;
}

const std::string& CommonSource() {
    static const std::string source = ReadShaderFile("common").value_or("");
    return source;
}

/// The numbers in "vec4(1, 0.5, 0, 1)" or "0.5".
std::vector<float> ReadNumbers(std::string_view text) {
    std::vector<float> numbers;
    if (size_t bracket = text.find('('); bracket != text.npos) {
        text.remove_prefix(bracket + 1);  // skips the 4 of "vec4"
    }
    const char* at = text.data();
    const char* end = at + text.size();
    while (at < end) {
        float number = 0;
        auto [next, error] = std::from_chars(at, end, number);
        // from_chars skips neither spaces nor commas, so wherever no number starts, the search
        // moves on by one character. "1, 0.5" thus gives 1 and 0.5.
        if (error == std::errc()) {
            numbers.push_back(number);
            at = next;
        } else {
            ++at;
        }
    }
    return numbers;
}

unsigned Compile(unsigned kind, const std::string& source, const std::string& name) {
    unsigned shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    int compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    if (!compiled) {
        std::string message(4096, '\0');
        int length = 0;
        glGetShaderInfoLog(shader, static_cast<int>(message.size()), &length, message.data());
        message.resize(length);
        // The log has been copied by now, and nobody else knows the handle, so it must be freed
        // before throwing.
        glDeleteShader(shader);
        throw std::runtime_error("The shader '" + name + "' can't be compiled: " + message);
    }
    return shader;
}

/// A shader is never let go: compiling it again takes long, and its programs are never deleted.
std::shared_ptr<Shader> MakeForGood(const std::string& name, const std::string& source) {
    // The vector itself is never deleted either, so the shaders outlast the destruction of static
    // objects at exit.
    static auto* kept = new std::vector<std::shared_ptr<Shader>>;
    return kept->emplace_back(std::make_shared<Shader>(name, source));
}

// Works in two steps: the outer function reads the file, and the maker it returns owns that text
// and builds the shader from it later.
const bool s_loadable = Assets::Register<Shader>(
    {"shaders", {".glsl"}, [](const std::filesystem::path& file, const std::string& name) -> Assets::Maker {
         return [name, source = File::Read(file).value_or("")] { return MakeForGood(name, source); };
     }});

}  // namespace

Shader::Shader(std::string shaderName, const std::string& source)
    : name(std::move(shaderName)), m_source(WithIncludes(source)) {
    // The common source comes first, so a shader's own "passes", "queue", "blend", "depth" and
    // "cull" replace the common ones, while keywords add up. Indented lines are not recognised.
    for (const std::string& text : {CommonSource(), m_source}) {
        std::istringstream lines(text);
        for (std::string line; std::getline(lines, line);) {
            if (line.starts_with("#pragma ")) {
                ReadPragma(std::string_view(line).substr(8));
            } else if (line.starts_with("uniform ")) {
                ReadUniform(std::string_view(line).substr(8));
            }
        }
    }
}

void Shader::ReadPragma(std::string_view line) {
    std::istringstream words{std::string(line)};
    std::string kind;
    words >> kind;
    std::vector<std::string> values(std::istream_iterator<std::string>(words), {});
    std::string first = values.empty() ? "" : values.front();
    if (kind == "keywords") {
        // The order matters: a keyword's position here becomes its bit in KeywordBit and Variant.
        m_keywords.insert(m_keywords.end(), values.begin(), values.end());
    } else if (kind == "passes") {
        // If the word is no number, from_chars leaves the earlier value as it is.
        std::from_chars(first.data(), first.data() + first.size(), m_passes);
    } else if (kind == "queue") {
        std::from_chars(first.data(), first.data() + first.size(), m_queue);
    } else if (kind == "blend") {
        // An unknown or absent word switches blending off.
        m_blend = first == "mix"        ? Blend::Mix
                  : first == "add"      ? Blend::Add
                  : first == "material" ? Blend::ByMaterial
                                        : Blend::Off;
    } else if (kind == "depth") {
        m_depth = first == "write" ? Depth::Write : first == "test" ? Depth::Test : Depth::Off;
    } else if (kind == "cull") {
        m_cullsBack = first == "back";
    }
}

// Takes the line without its leading "uniform ". From "vec4 _Tint = vec4(1, 0.5, 0, 1);" it gets
// the type "vec4", the name "_Tint" and four numbers as the default.
void Shader::ReadUniform(std::string_view line) {
    // The comment goes first, so that an equals sign or bracket in it isn't taken for part of the
    // declaration.
    line = line.substr(0, line.find("//"));
    size_t space = line.find(' ');
    size_t end = line.find_first_of(" ;[=", space + 1);
    std::string_view type = line.substr(0, space);
    std::string_view declared = line.substr(space + 1, end - space - 1);
    size_t equals = line.find('=');
    std::vector<float> numbers = equals == line.npos ? std::vector<float>() : ReadNumbers(line.substr(equals + 1));
    bool isArray = line[end] == '[';
    bool isTexture = type.starts_with("sampler");

    ShaderValue otherwise;
    if (isTexture) {
        // An empty pointer, but of the texture type, so the default still tells which kind of
        // value belongs here.
        otherwise = std::shared_ptr<Texture>();
    } else if (type == "mat4") {
        otherwise = glm::mat4(1);
    } else if (type == "float" || type == "int" || type == "bool") {
        if (isArray) {
            otherwise = std::vector<float>();
        } else {
            otherwise = numbers.empty() ? 0.f : numbers[0];
        }
    } else if (isArray) {
        otherwise = std::vector<glm::vec4>();
    } else {
        // As in GLSL, a single number fills all parts: vec4(0.5) gives four times 0.5. Otherwise
        // missing parts stay 0, so vec2(1, 2) becomes 1, 2, 0, 0.
        glm::vec4 vector(numbers.size() == 1 ? numbers[0] : 0.f);
        for (size_t i = 0; i < numbers.size() && i < 4; ++i) {
            vector[static_cast<int>(i)] = numbers[i];
        }
        otherwise = vector;
    }
    m_declared.push_back({declared, std::move(otherwise), isTexture, type == "samplerCube"});
}

// The third keyword has bit 4. An unknown one gives 0, which changes nothing when it is combined
// with others. 32 bits leave room for 32 keywords.
uint32_t Shader::KeywordBit(std::string_view keyword) const {
    auto at = std::ranges::find(m_keywords, keyword);
    return at == m_keywords.end() ? 0 : 1u << (at - m_keywords.begin());
}

const Shader::Declared* Shader::FindDeclared(ValueId id) const {
    auto at = std::ranges::find(m_declared, id, &Declared::id);
    return at == m_declared.end() ? nullptr : &*at;
}

Shader::Program& Shader::Variant(int pass, uint32_t keywords) {
    // The entry is made before compiling. If that throws, the entry stays, so the error comes once
    // and later calls return at once instead of compiling again.
    auto [known, isNew] = m_variants.try_emplace({pass, keywords});
    Program& program = known->second;
    if (!isNew) {
        return program;  // a shader that couldn't be compiled draws nothing
    }
    Window::Get();  // there must be a drawing context
    // GLSL wants #version before all else, so the defines follow it, and the shared body comes
    // last.
    std::string head = "#version 330 core\n#define PASS " + std::to_string(pass) + "\n";
    for (size_t i = 0; i < m_keywords.size(); ++i) {
        head += keywords >> i & 1 ? "#define " + m_keywords[i] + "\n" : "";
    }
    std::string body = CommonSource() + "#line 1\n" + m_source;
    unsigned vertex = Compile(GL_VERTEX_SHADER, head + "#define VERTEX\n" + body, name);
    unsigned fragment = Compile(GL_FRAGMENT_SHADER, head + "#define FRAGMENT\n" + body, name);
    program.handle = glCreateProgram();
    glAttachShader(program.handle, vertex);
    glAttachShader(program.handle, fragment);
    glLinkProgram(program.handle);
    // OpenGL only marks attached shaders for deletion; they live on as long as the program does.
    glDeleteShader(vertex);
    glDeleteShader(fragment);

    int units = 0;
    // glUniform1i acts on the program in use, so this must come before the texture units are set.
    glUseProgram(program.handle);
    for (const Declared& declared : m_declared) {
        int location = glGetUniformLocation(program.handle, declared.id.Name().c_str());
        if (location < 0) {
            continue;  // this variant doesn't use it
        }
        // Only textures that this variant uses get a unit, numbered from 0 without gaps. The same
        // texture may therefore have different units in two variants.
        int unit = declared.isTexture ? units++ : -1;
        if (declared.isTexture) {
            glUniform1i(location, unit);
        }
        // The last value starts as NaN, which equals nothing, not even itself, so no real value
        // can compare equal to it.
        program.uniforms.push_back(
            {declared.id, location, unit, declared.isCubeMap, declared.otherwise, ShaderValue(std::nanf(""))});
    }
    return program;
}

// Compiles every pass for the keywords that hold now, so that the first drawing needn't wait.
// Other sets of keywords are still compiled at first use. A compile error is thrown from here.
void Shader::WarmUp() {
    for (int pass = 0; pass < m_passes; ++pass) {
        Variant(pass, Graphics::KeywordsOf(*this));
    }
}

}  // namespace engine
