namespace Engine;

/// <summary>
/// The text of full-screen passes, each with a <c>main</c> that writes <c>pixel</c>. All of them are given <c>picture</c>
/// (what they read), <c>at</c> (the place in it, 0..1 from its top left) and <c>texel</c> (the size of one of its pixels).
/// </summary>
/// <param name="shared">Values and functions that all its passes use.</param>
public sealed class PassShader(string name, string shared, params string[] passes)
{
    public string Name => name;

    /// <summary>The graphics driver refused one of its passes. Those only copy the picture, so better do without the effect.</summary>
    public bool IsRefused { get; internal set; }

    internal string TextOf(int pass) => shared + "\n" + passes[pass];
}
