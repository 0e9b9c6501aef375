/*
 * Finds the loaded CullingGroupManager once, when the popup starts, and hides its own widgets if
 * there is none. After that the slider rules: its value is written to the manager in each frame,
 * so a scale set elsewhere is overwritten while the popup runs. The sunlight toggle is separate
 * and works on the current camera's picture settings.
 */
using Engine;

/// <summary>Shows how much grass is drawn, and lets a developer thin it or switch it off, and the shafts of sunlight too.</summary>
public sealed class CullingGroupManagerScalerForDebug : UIPopup
{
    public Label m_Stats;
    public Slider m_Amount;
    public Button m_Toggle;

    private CullingGroupManager? m_Manager;

    public void OnClickToggle()
    {
        if (m_Manager.Exists())
            m_Manager.Owner.Active = !m_Manager.Owner.Active;
    }

    public void OnClickToggleVolumeLight()
    {
        if (MovieSceneManager.CameraSwitch is var cameras && cameras.Exists() && cameras.Current.Exists()
            && cameras.Current.Owner.Get<CameraPostProcessingUber>() is var picture && picture.Exists())
            picture.m_VolumetricLightSettings.enabled = !picture.m_VolumetricLightSettings.enabled;
    }

    protected override void WhenStarted()
    {
        m_Manager = Loaded.First<CullingGroupManager>();
        foreach (var widget in (Component[])[m_Stats, m_Amount, m_Toggle])
            widget.Owner.Active = m_Manager.Exists();
        // Set before the value, so that the slider's range already reaches 1.2 when the manager's
        // scale goes in.
        m_Amount.Max = 1.2f;
        if (m_Manager.Exists())
            m_Amount.Value = m_Manager.AmountScale;
    }

    protected override void EachFrame()
    {
        if (!m_Manager.Exists())
            return;

        m_Manager.AmountScale = m_Amount.Value;
        m_Stats.Text = FormattableString.Invariant($"{m_Manager.GetStats()}\n scale:{m_Manager.AmountScale:0.##}");
    }
}
