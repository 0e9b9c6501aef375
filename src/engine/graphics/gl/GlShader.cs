/*
 * Compiles a vertex and a pixel shader into one program, with switches that turn parts of their
 * text on, and sends values to it by name. Each Set finds the place of its name through PlaceOf,
 * which asks the driver once and then remembers. Values go to the program in use, so Use must come
 * before Set.
 */
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Engine;

/// <summary>A compiled shader and the places of its values, each looked up once.</summary>
internal sealed unsafe class GlShader
{
    private readonly uint program;
    private readonly Dictionary<string, int> places = new(StringComparer.Ordinal);

    public GlShader(string vertex, string pixel, params string[] switches)
    {
        // Each switch becomes a line of its own: LIT gives "#define LIT". Both shaders get the
        // same ones, so what one hands over and the other takes in stays matched.
        var options = string.Concat(switches.Select(name => $"#define {name}\n"));
        fixed (byte* vertexText = Encode(vertex), pixelText = Encode(pixel))
            program = Rlgl.LoadShaderCode((sbyte*)vertexText, (sbyte*)pixelText);
        // raylib answers a failed build with its default shader, which would otherwise draw on
        // unnoticed.
        if (program == Rlgl.GetShaderIdDefault())
            throw new InvalidOperationException($"a shader was refused by the graphics driver ({string.Join(' ', switches)})");

        // The switches go right after the version line, which GLSL wants first. The text must hold
        // that line with a bare \n at its end, or the switches are left out silently. The zero
        // ends the text for C.
        byte[] Encode(string text) => Encoding.ASCII.GetBytes(text.Replace("#version 330\n", "#version 330\n" + options, StringComparison.Ordinal) + '\0');
    }

    /// <summary>Which view's values were last sent to it.</summary>
    public int Seen { get; set; }

    public void Use() => Rlgl.EnableShader(program);

    public void Set(string name, float value) => Set(name, &value, ShaderUniformDataType.Float, 1);

    public void Set(string name, int value) => Set(name, &value, ShaderUniformDataType.Int, 1);

    public void Set(string name, Vector2 value) => Set(name, &value, ShaderUniformDataType.Vec2, 1);

    public void Set(string name, Vector3 value) => Set(name, &value, ShaderUniformDataType.Vec3, 1);

    public void Set(string name, Vector4 value) => Set(name, &value, ShaderUniformDataType.Vec4, 1);

    public void Set(string name, ReadOnlySpan<Vector4> values)
    {
        fixed (Vector4* first = values)
            Set(name, first, ShaderUniformDataType.Vec4, values.Length);
    }

    /// <param name="size">How many of the components it has.</param>
    public void Set(string name, Vector4 value, int size) => Set(name, &value, size switch
    {
        1 => ShaderUniformDataType.Float,
        2 => ShaderUniformDataType.Vec2,
        3 => ShaderUniformDataType.Vec3,
        _ => ShaderUniformDataType.Vec4,
    }, 1);

    public bool Has(string name) => PlaceOf(name) >= 0;

    /// <summary>The library counts matrices the other way round.</summary>
    public void Set(string name, in Matrix4x4 value) => Rlgl.SetUniformMatrix(PlaceOf(name), Matrix4x4.Transpose(value));

    public void Unload() => Rlgl.UnloadShaderProgram(program);

    /// <summary>
    /// Names the program lacks are passed over, so callers may send values that only some switches
    /// use.
    /// </summary>
    private void Set(string name, void* value, ShaderUniformDataType type, int count)
    {
        var place = PlaceOf(name);
        if (place >= 0)
            Rlgl.SetUniform(place, value, (int)type, count);
    }

    /// <summary>
    /// A missing name gives -1, which is remembered too.
    /// </summary>
    private int PlaceOf(string name)
    {
        if (places.TryGetValue(name, out var place))
            return place;

        fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
            return places[name] = Rlgl.GetLocationUniform(program, (sbyte*)text);
    }
}
