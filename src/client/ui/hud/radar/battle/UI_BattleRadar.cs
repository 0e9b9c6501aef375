using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>
/// The radar of a war: a fixed part of the map, on which a click moves the player or pings a place for his squad. Each mode derives
/// its own, chooses the part and adds its markers. Radar positions count from the centre, x to the right and y up.
/// </summary>
public abstract partial class UI_BattleRadar : UIBase
{
    private static readonly TextEnum[] m_CameraViewTypeMessage =
        [TextEnum.UI_BATTLERADAR_AUTO, TextEnum.UI_BATTLERADAR_MANUAL, TextEnum.UI_BATTLERADAR_QUATERVIEW];

    public Button m_ChangeCameraTypeButton;
    public Label m_CameraTypeText;

    public override void OnAwake()
    {
        base.OnAwake();
        StartCheckCommandButtons();
    }

    public void OnClickChangeCameraTypeButton() =>
        Configuration.CameraViewMode =
            (CameraController.ViewModes)(((int)CameraController.instance.ViewMode + 1) % m_CameraViewTypeMessage.Length);

    public void OnCameraViewModeChanged()
    {
        var mode = (int)Configuration.CameraViewMode;
        if (mode >= 0 && mode < m_CameraViewTypeMessage.Length)
            m_CameraTypeText.Text = TextDataTable.instance.GetText(m_CameraViewTypeMessage[mode]);
    }

    protected override void WhenEnabled()
    {
        Configuration.OnCameraViewModeChangedEvent += OnCameraViewModeChanged;
        OnCameraViewModeChanged();
        StartUpdateMarkerInfos();
        CheckCommandButtonBlockTime();
    }

    protected override void EachFrame() => CancelPingOnOutsideTouch();

    protected override void WhenDisabled()
    {
        Configuration.OnCameraViewModeChangedEvent -= OnCameraViewModeChanged;
        StopUpdateMarkers();
        CancelTimer(CheckCommandButtonBlockTime);
    }

    protected override void WhenDestroyed()
    {
        StopCheckCommandButtons();
        if (FieldManager.instance is var field && field.Exists())
            field.OnTracingClearEvent.Remove(OnTracingClear);
    }
}
