using Engine;

// The colours of the scene, which a cut-scene can change for a while.
public sealed partial class MainCameraSwitch
{
    private readonly Dictionary<Camera, Texture?> m_originalLUT = [];
    private bool m_lutModified;

    /// <summary>Recolours the picture of all cameras of the rig by another table.</summary>
    public void ChangePostProcessingLUT(Texture texture)
    {
        if (!m_lutModified)
            m_originalLUT.Clear();
        foreach (var pair in m_cameraPairs)
        {
            var picture = PictureOf(pair.Camera);
            if (!picture.Exists())
                continue;

            if (!m_lutModified)
                m_originalLUT[pair.Camera] = picture.Lut.LutSettings.texture;
            Recolor(picture, texture);
        }
        m_lutModified = true;
    }

    /// <summary>Brings the tables back that were there before the first change.</summary>
    public void RestorePostProcessingLUT()
    {
        foreach (var (camera, texture) in m_originalLUT)
        {
            if (PictureOf(camera) is var picture && picture.Exists())
                Recolor(picture, texture);
        }
        m_originalLUT.Clear();
        m_lutModified = false;
    }

    private static void Recolor(CameraPostProcessingUber picture, Texture? texture)
    {
        picture.Lut.LutSettings.texture = texture;
        picture.Lut.Reset();
    }

    private static CameraPostProcessingUber? PictureOf(Camera? camera) => camera.Exists() ? camera.Owner.Get<CameraPostProcessingUber>() : null;
}
