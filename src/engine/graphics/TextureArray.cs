namespace Engine;

/// <summary>Square pictures of one size, of which a shader picks one for each pixel. Their file has one below the other.</summary>
public sealed class TextureArray : Texture
{
    public TextureArray(Texture strip) : base(strip.Width, strip.Height, strip.Pixels, repeat: true, distant: true)
    {
        if (strip.Height % strip.Width != 0)
            throw new InvalidDataException($"{strip.Name}: layers are square, and {strip.Width} x {strip.Height} pixels are no whole number of them");

        Name = strip.Name;
    }

    public int Layers => Height / Width;

    /// <summary>All layers at half the size.</summary>
    internal static byte[] Halve(byte[] pixels, int size)
    {
        var half = new byte[pixels.Length / 4];
        var row = size * 4;
        for (var i = 0; i < half.Length; i++)
        {
            var (line, column) = (i / (row / 2), i % (row / 2));
            var first = line * 2 * row + column / 4 * 8 + column % 4;
            half[i] = (byte)((pixels[first] + pixels[first + 4] + pixels[first + row] + pixels[first + row + 4] + 2) / 4);
        }
        return half;
    }
}
