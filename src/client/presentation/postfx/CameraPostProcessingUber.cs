using Engine;

/// <summary>
/// The post-processing of a camera: a few steps prepare their parts in small pictures, then one pass puts the final picture
/// together. On request it keeps a blurred copy, and can stop for as long as that covers the screen.
/// </summary>
public sealed class CameraPostProcessingUber : Component, ICameraEffect
{
    private const string StandardLut = "LUT_Standard_ANDROID";

    [Optional] public VolumetricLightComponent.BloomOptSettingsSerializedData m_VolumetricLightSettings = new();
    [Optional] public BloomComponent.BloomSettingsSerializedData m_bloomSettings = new();
    [Optional] public BloomOptComponent.BloomOptSettingsSerializedData m_bloomOptSettings = new();
    [Optional] public TonemapperComponent.TonemapperSettingsSerializedData m_tonemapperSettings = new();
    [Optional] public LutComponent.LUTSettingsSerializedData m_lutSettings = new();
    [Optional] public BlurOptComponent.BlurOptSettingsSerializedData m_blurOptSettings = new();

    private PostProcessBaseComponent[]? steps;
    private PassMaterial? m_UberMaterial;
    private Camera? shownOn;
    private bool m_isStop, m_isStopAfterFrame, m_isBlur;
    private int m_remainStopFrame;
    private RenderTexture? m_tempRenderTexture;

    public VolumetricLightComponent VolumetricLight => field ??= new(m_VolumetricLightSettings);
    public BloomComponent Bloom => field ??= new(m_bloomSettings);
    public BloomOptComponent BloomOpt => field ??= new(m_bloomOptSettings);
    public TonemapperComponent Tonemapper => field ??= new(m_tonemapperSettings);
    public LutComponent Lut => field ??= new(m_lutSettings);
    public BlurOptComponent BlurOpt => field ??= new(m_blurOptSettings);

    public PassShader uberShader => ImageEffectShaders.Find("Brask/ImageEffect/CameraPostProcessingUber");
    public PassMaterial uberMaterial => m_UberMaterial ??= new(uberShader);

    /// <summary>Colours are stored and added up as the screen shows them, not by their light.</summary>
    public static bool isGammaColorSpace => true;

    public bool IsNeeded => (!m_isStop || MainCameraSwitch.MustShowWorld) && !uberShader.IsRefused && (IsCapturing || System.Array.Exists(Steps, static step => step.IsNeeded));

    public bool TakesCopy => m_isBlur && m_tempRenderTexture is not null;

    private bool IsCapturing => (m_isBlur || m_isStopAfterFrame) && m_tempRenderTexture is not null;

    /// <summary>In the order of their work. The blur is no part of the picture; it has its turn in a capture.</summary>
    private PostProcessBaseComponent[] Steps => steps ??= [VolumetricLight, Bloom, BloomOpt, Tonemapper, Lut];

    /// <summary>For a camera that shows a character on a page: the picture of the field's camera, but with a soft glow and neutral colours.</summary>
    public void SetUpPreview(CameraPostProcessingUber field)
    {
        var (tone, table) = (field.m_tonemapperSettings, field.m_lutSettings);
        (m_tonemapperSettings.enabled, m_tonemapperSettings.tonemapper, m_tonemapperSettings.exposure) = (tone.enabled, tone.tonemapper, tone.exposure);
        (m_lutSettings.enabled, m_lutSettings.texture, m_lutSettings.contribution) = (table.enabled, table.texture, table.contribution);
        if (m_lutSettings.texture is { } texture && texture.Name != StandardLut)
            m_lutSettings.texture = GameResourceManager.instance.Load<Texture>("Character_Common/LUT/Textures/" + StandardLut);
        Enabled = field.Enabled;
        if (Configuration.GetCameraEffectOption() <= Configuration.CameraEffectOption.MIDDLE_ANDROID)
            return;

        (m_bloomSettings.enabled, m_bloomSettings.threshold, m_bloomSettings.exposure) = (true, 0.9f, 0.3f);
        (m_bloomSettings.radius, m_bloomSettings.intensity) = (2, 0.1f);
    }

    /// <summary>Keeps a blurred copy of the next picture.</summary>
    public void Capture3DSceneBlur(RenderTexture blurRenderTexture) => (m_isBlur, m_tempRenderTexture) = (true, blurRenderTexture);

    /// <summary>Leaves the picture as it is after so many more, counted from when there is a texture for a copy.</summary>
    public void StopAfterFrame(int frame) => (m_isStopAfterFrame, m_remainStopFrame) = (true, frame);

    public void Restart() => (m_remainStopFrame, m_isBlur, m_isStop, m_isStopAfterFrame) = (0, false, false, false);

    public void Apply(RenderTexture picture, Texture depth, in PassTarget target)
    {
        uberMaterial.Set("_Depth", depth);
        foreach (var step in Steps)
        {
            if (step.CheckEnabled(step.IsEnabled))
                step.Prepare(picture, uberMaterial);
        }
        CaptureBlur(picture);
        uberMaterial.Draw(picture, target);
    }

    protected override void WhenEnabled()
    {
        foreach (var step in Steps)
            step.Init(uberMaterial);
        BlurOpt.Init(uberMaterial);
        uberMaterial.Switch("GAMMA_COLORSPACE", isGammaColorSpace);
        Configuration.OnScreenResolutionChangedEvent += ResizeGlow;
        shownOn = Owner.Get<Camera>();
        if (shownOn.Exists())
            shownOn.Add(this);
    }

    protected override void WhenDisabled()
    {
        Configuration.OnScreenResolutionChangedEvent -= ResizeGlow;
        if (shownOn.Exists())
            shownOn.Remove(this);
        foreach (var step in Steps)
            step.OnDisable();
        BlurOpt.OnDisable();
        m_UberMaterial = null;
    }

    private void ResizeGlow()
    {
        Bloom.Reset();
        BloomOpt.Reset();
    }

    private void CaptureBlur(RenderTexture source)
    {
        if (m_tempRenderTexture is null)
            return;

        if (m_isBlur)
        {
            m_blurOptSettings.enabled = true;
            uberMaterial.Draw(source, m_tempRenderTexture);
            BlurOpt.CheckEnabled(true);
            BlurOpt.Prepare(m_tempRenderTexture, uberMaterial);
            m_blurOptSettings.enabled = m_isBlur = false;
        }
        if (m_isStopAfterFrame && --m_remainStopFrame <= 0)
            (m_isStop, m_isStopAfterFrame) = (true, false);
    }
}
