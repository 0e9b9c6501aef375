using System.Numerics;

namespace Engine;

/// <summary>Numbers, matrices, textures and switches by name. A shader takes those that it declares.</summary>
public class ShaderValues
{
    private readonly Dictionary<string, (Vector4 Value, int Size)> numbers = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Matrix4x4> matrices = new(StringComparer.Ordinal);
    private readonly Dictionary<string, Texture> textures = new(StringComparer.Ordinal);
    private readonly SortedSet<string> switches = new(StringComparer.Ordinal);

    /// <summary>Reaches every shader of the world and of full-screen passes.</summary>
    public static ShaderValues Global { get; } = new();

    internal Dictionary<string, (Vector4 Value, int Size)> Numbers => numbers;
    internal Dictionary<string, Matrix4x4> Matrices => matrices;
    internal Dictionary<string, Texture> Textures => textures;

    /// <summary>Grows with every change of a switch: shaders are compiled for those that are on.</summary>
    internal int SwitchVersion { get; private set; }

    internal IEnumerable<string> Switches => switches;

    public void Set(string name, float value) => numbers[name] = (new(value), 1);

    public void Set(string name, Vector2 value) => numbers[name] = (new(value, 0, 0), 2);

    public void Set(string name, Vector3 value) => numbers[name] = (new(value, 0), 3);

    public void Set(string name, Vector4 value) => numbers[name] = (value, 4);

    public void Set(string name, Color value) => Set(name, new Vector4(value.R, value.G, value.B, value.A));

    public void Set(string name, in Matrix4x4 value) => matrices[name] = value;

    /// <summary>Without a texture the shader reads black.</summary>
    public void Set(string name, Texture? value)
    {
        if (value is null)
            textures.Remove(name);
        else
            textures[name] = value;
    }

    /// <summary>Shaders test a switch with <c>#ifdef</c>: what is off costs nothing.</summary>
    public void Switch(string name, bool on)
    {
        if (on ? switches.Add(name) : switches.Remove(name))
            SwitchVersion++;
    }

    public bool IsOn(string name) => switches.Contains(name);

    /// <summary>Zero when nobody set it.</summary>
    public Vector4 Get(string name) => numbers.GetValueOrDefault(name).Value;

    public Matrix4x4 GetMatrix(string name) => matrices.GetValueOrDefault(name, Matrix4x4.Identity);

    public Texture? GetTexture(string name) => textures.GetValueOrDefault(name);
}
