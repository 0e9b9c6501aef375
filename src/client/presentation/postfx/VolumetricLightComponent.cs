/*
 * Draws light shafts into a borrowed texture a quarter as wide and high as the picture, and leaves
 * it to the uber material as _VolumeTex. Apply runs when the step is switched on or reset: it
 * finds the light and the camera and sets the values that stay the same between frames. Prepare
 * then draws with the camera's and light's present state in each frame. Init and OnDisable drop
 * the light and return the texture, and OnUpdateMainLight changes the light in between.
 */
using System.Numerics;
using Engine;

/// <summary>Shafts of sunlight in the air. They are followed from the camera through the shadows of the sun, in a small picture.</summary>
public sealed class VolumetricLightComponent(VolumetricLightComponent.BloomOptSettingsSerializedData settings) : PostProcessBaseComponent
{
    internal const string MaskKeyword = "VOLUME_ENABLE_MASK";

    /// <summary>
    /// DitherSize squared has to match the number of entries in DitherValues, here 8 × 8 = 64.
    /// </summary>
    private const int SampleCount = 16, Part = 4, DitherSize = 8;

    private static readonly byte[] DitherValues =
    [
        3, 192, 51, 239, 15, 204, 62, 251,
        129, 66, 176, 113, 141, 78, 188, 125,
        35, 223, 19, 207, 47, 235, 31, 219,
        160, 98, 145, 82, 172, 109, 156, 94,
        11, 200, 58, 247, 7, 196, 54, 243,
        137, 74, 184, 121, 133, 70, 180, 117,
        43, 231, 27, 215, 39, 227, 23, 211,
        168, 105, 153, 90, 164, 102, 149, 86,
    ];

    private PassMaterial? m_volumeMaterial;
    private Texture? _ditheringTexture;
    private RenderTexture? shafts;
    private Camera? m_TargetCamera;
    private SceneLight? m_TargetLight;

    [Record]
    public sealed class BloomOptSettingsSerializedData
    {
        public bool enabled;

        /// <summary>The higher, the more the light gathers around the sun.</summary>
        public float ScatteringPow = 1;
        public float ScatteringBrigheness = 1;

        /// <summary>Light is only seen in the spaces that the map has for it, on the layer "Map_Overlay".</summary>
        public bool EnableMaskVolume;
    }

    public BloomOptSettingsSerializedData BloomOptSettings => settings;

    /// <summary>Only for those who want the best picture, and where the sun throws shadows.</summary>
    public override bool IsEnabled => settings.enabled && Configuration.CameraEffect >= Configuration.BasicOption.HIGH && Configuration.RealtimeLighting;
    protected override string[] Keywords { get; } = ["VOLUME"];

    /// <summary>
    /// Made on first use, so a component that is never switched on makes no material.
    /// </summary>
    private PassMaterial Material => m_volumeMaterial ??= ImageEffectShaders.NewMaterial<VolumetricLightComponent>();

    private static MainCameraSwitch? Switch => CameraController.instance is var controller && controller.Exists() ? controller.CameraSwitch : null;

    public override void Init(PassMaterial? uberMaterial)
    {
        base.Init(uberMaterial);
        if (uberMaterial is null)
            return;

        // The mask is a global shader value and not among Keywords, so base.Init does not clear
        // it.
        ShaderValues.Global.Set(MaskKeyword, 0);
        if (Switch.Exists())
            Switch.SetActiveDepthCamera(false);
        CleanupShadowPass();
        // Reset calls Init again when the step is switched off; removing first keeps the handler
        // from being added twice.
        SceneInfoObject.OnUpdateMainLight.Remove(OnUpdateMainLight);
        SceneInfoObject.OnUpdateMainLight.Add(OnUpdateMainLight);
    }

    public override void OnDisable()
    {
        base.OnDisable();
        CleanupShadowPass();
        SceneInfoObject.OnUpdateMainLight.Remove(OnUpdateMainLight);
    }

    public void OnUpdateMainLight(SceneLight? light)
    {
        // Must come before the assignment, since it sets m_TargetLight to null. It also returns
        // the shafts, and Prepare borrows new ones.
        CleanupShadowPass();
        m_TargetLight = light;
    }

    public override void Prepare(RenderTexture source, PassMaterial uberMaterial)
    {
        base.Prepare(source, uberMaterial);
        if (!m_TargetCamera.Exists() || !m_TargetLight.Exists() || ShaderValues.Global.GetTexture("sunShadow") is not { } shadow)
        {
            // Without this the uber material would keep the shafts of an earlier frame.
            uberMaterial.Set("_VolumeTex", (Texture?)null);
            return;
        }

        // With no texture yet, null differs from the number, so the second test is reached only
        // when shafts exists. A 1920 × 1080 source gives 480 × 270.
        if (shafts?.Width != source.Width / Part || shafts.Height != source.Height / Part)
        {
            shafts?.Return();
            shafts = RenderTexture.Borrow(source.Width / Part, source.Height / Part);
        }
        var camera = m_TargetCamera;
        Material.Set("_FrustumCornersES", GetFrustumCorners(camera));
        // Row vectors take the factors from left to right: the flip turns the −z of the frustum
        // corners into +z, then the camera's rotation and position carry them into the world.
        Material.Set("_CameraInvViewMatrix", Matrix4x4.CreateScale(1, 1, -1) * Matrix4x4.CreateFromQuaternion(camera.Owner.Rotation) * Matrix4x4.CreateTranslation(camera.Owner.Position));
        Material.Set("_SampleCount", SampleCount);
        // Far 100 and near 0.5 give 199.
        Material.Set("_DepthRange", camera.Far / camera.Near - 1);
        Material.Set("_Reach", new Vector2(camera.Far, m_TargetLight.ShadowDistance));
        Material.Set("_MainLightDirection", new Vector4(m_TargetLight.Owner.Forward, 0));
        Material.Set("_MainLightColor", m_TargetLight.HasSun ? m_TargetLight.Sun : Color.Black);
        Material.Set("MyShadowMap", shadow);
        Material.Set("_Depth", uberMaterial.GetTexture("_Depth"));
        Material.Draw(source, shafts);
        uberMaterial.Set("_VolumeTex", shafts);
    }

    protected override void Apply(PassMaterial uberMaterial)
    {
        if (Switch.Exists())
            Switch.SetActiveDepthCamera(true);
        // Init dropped the light, so it is looked up here unless OnUpdateMainLight has brought one
        // since. A scene info without a main light gives null, with no fallback to a loaded
        // SceneLight.
        if (!m_TargetLight.Exists())
            m_TargetLight = Loaded.First<SceneInfoObject>() is var scene && scene.Exists() ? scene.mainLight : Loaded.First<SceneLight>();
        m_TargetCamera = Camera.Main;
        Material.Set("_DitherTexture", _ditheringTexture ??= NewDitherTexture());
        Material.Set("_ScatteringPow", settings.ScatteringPow);
        Material.Set("_ScatteringBrigheness", settings.ScatteringBrigheness);
        uberMaterial.Switch("VOLUME", true);
        ShaderValues.Global.Set(MaskKeyword, settings.EnableMaskVolume ? 1 : 0);
    }

    private void CleanupShadowPass()
    {
        m_TargetLight = null;
        shafts?.Return();
        shafts = null;
    }

    /// <summary>Neighbouring pixels begin at other distances, which hides how few steps each takes.</summary>
    private static Texture NewDitherTexture() =>
        new(DitherSize, DitherSize, [.. DitherValues.SelectMany(static value => Enumerable.Repeat(value, 4))], repeat: true) { Name = "Dither" };
}
