using Engine;

/// <summary>Brings a screen and the world into view, whatever hid them, and puts things back afterwards.</summary>
public sealed class MyLayerController
{
    private readonly UIFrame.Layer m_Layer;
    private readonly UIFrame.SubLayer m_SubLayer;
    private readonly bool m_LastVisibleLayer;
    private readonly int m_LastCameraCullingMask;

    /// <summary>What the player was reading comes back when he lives.</summary>
    private readonly UIPageBase? m_HiddenPage;

    public MyLayerController(UIFrame frame)
    {
        (m_Layer, m_SubLayer) = (frame.uiLayer, frame.subLayer);
        m_LastVisibleLayer = UIManager.instance.IsOnLayer(m_Layer, m_SubLayer);
        SetLayer(true);
        m_LastCameraCullingMask = MainCamera is var camera && camera.Exists() ? camera.SeenLayers : -1;
        ShowWorld();
        if (CurrentPage is not (null or UIPage_InGame))
        {
            (m_HiddenPage = CurrentPage).Hide();
            UIManager.instance.uiGameSystemTopBar.Hide();
            UIManager.instance.ShowBlurScreenShot(false);
        }
        SetWindowsAside(frame);
    }

    private static UIPageBase? CurrentPage => UIManager.instance.PageController.CurrentPage;

    private static Camera? MainCamera => CameraController.instance.Exists() ? CameraController.instance.CameraComponent : null;

    public void Restore()
    {
        SetLayer(m_LastVisibleLayer);
        if (MainCamera is var camera && camera.Exists())
            camera.SeenLayers = m_LastCameraCullingMask;
        if (CurrentPage is { BackCulling: true })
            UIManager.HideWorld(true);
        else
            ShowWorld();
        if (m_HiddenPage is null || m_HiddenPage != CurrentPage)
            return;
        m_HiddenPage.Show();
        UIManager.instance.PageController.OnChagedTopBar();
    }

    /// <summary>Also those that the player has opened himself. They come back when he lives.</summary>
    private static void SetWindowsAside(UIFrame own)
    {
        using var scope = new ListPoolScope<UIFrame>(out var windows);
        UIManager.instance.GetShown(windows, window => window != own && window.IsWindow && window.subLayer != UIFrame.SubLayer.PAGE
            && window.UIBase is not (IHasDeadline { HasDeadline: true } or UI_Exit_Popup));
        windows.ForEach(static window => window.StepAside(true));
    }

    private static void ShowWorld()
    {
        if (CameraController.instance is var camera && camera.Exists() && camera.IsFadingBackground)
            camera.DoFadingBackground(true);
        else
            UIManager.HideWorld(false);
    }

    private void SetLayer(bool isOn) => UIManager.instance.SetLayerOnOff(
        UIManager.instance.GetLayerTransform(m_Layer, m_Layer == UIFrame.Layer.USER ? m_SubLayer : UIFrame.SubLayer.NONE), isOn);
}
