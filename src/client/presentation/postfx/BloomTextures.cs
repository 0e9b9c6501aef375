using Engine;

/// <summary>What all kinds of bloom share.</summary>
public static class BloomTextures
{
    /// <summary>What the glow is computed for, whatever the size of the picture.</summary>
    public static Configuration.Resolution ReferenceResolution => Configuration.GetResolutionForOption(Configuration.ScreenResolution);

    private static bool CanBeBright => WorldSystem.Running is { Renderer.DrawsBright: true };

    /// <summary>Without half-float textures the range is kept in the alpha of plain ones.</summary>
    /// <returns>Whether to take half-float textures.</returns>
    public static bool UseBright(params ReadOnlySpan<PassMaterial> materials)
    {
        foreach (var material in materials)
            material.Switch("USE_RGBM", !CanBeBright);
        return CanBeBright;
    }

    /// <summary>How many times a picture of this height is halved for a glow of this radius, and what is left for the last step.</summary>
    public static (int Levels, float SampleScale) LevelsFor(int height, float radius)
    {
        var logh = MathF.Log2(height) + radius - 6;
        return (Math.Max(2, (int)logh), 0.5f + logh - (int)logh);
    }

    /// <summary>Where the glow of something bright is whole; nearer to the threshold it is softer.</summary>
    public static float CutoffFor(float threshold, float exposure) => threshold - 10 * MathF.Log10(float.Lerp(0.01f, 0.99999f, exposure));
}
