namespace Modeller;

/// <summary>Bakes how the cloth of a banner moves in the wind: a wave runs down it that grows towards its free end.</summary>
public static class WavingCloth
{
    private const int Frames = 36;

    /// <summary>Where the cloth hangs from, before the pole.</summary>
    private const float Top = 4.8f, Before = -0.105f;

    /// <param name="model">The model's file; the movement is written beside it.</param>
    public static void Bake(string model)
    {
        var corners = Array.ConvertAll(ModelFile.Read(model).Parts[0].Mesh.Vertices, static vertex => vertex.Position);
        using var file = File.Create(Path.ChangeExtension(model, DataAsset.Extension));
        PointCacheData.Of([.. Enumerable.Range(0, Frames).Select(frame => Array.ConvertAll(corners, corner => Wave(corner, frame * MathF.Tau / Frames)))]).Write(file);
    }

    private static Vector3 Wave(Vector3 corner, float moment)
    {
        if (corner.Z > Before || corner.Y > Top)
            return corner;

        var hanging = Top - corner.Y;
        var (sine, cosine) = MathF.SinCos(hanging * 1.9f + corner.X * 0.8f - moment);
        return corner + new Vector3(cosine * 0.02f, 0, sine * 0.07f - 0.05f) * hanging;
    }
}
