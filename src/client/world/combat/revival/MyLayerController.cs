/*
 * Forces one frame's layer and the world to be visible on construction, and undoes that in
 * Restore. The layer's earlier state is remembered, but the world's is not: Restore decides it
 * anew from the page that is current by then.
 */
using Engine;

/// <summary>Brings a screen and the world into view, whatever hid them, and puts things back afterwards.</summary>
public sealed class MyLayerController
{
    private readonly UIFrame.Layer m_Layer;
    private readonly UIFrame.SubLayer m_SubLayer;
    private readonly bool m_LastVisibleLayer;

    public MyLayerController(UIFrame frame)
    {
        UIManager.instance.PageController.StepAside();
        UIManager.instance.Close<UI_ScreenShotMode>();
        (m_Layer, m_SubLayer) = (frame.uiLayer, frame.subLayer);
        // Has to be read before SetLayer(true), or Restore would find the layer on in each case.
        m_LastVisibleLayer = UIManager.instance.IsOnLayer(m_Layer, m_SubLayer);
        SetLayer(true);
        ShowWorld();
    }

    private static UIPageBase? CurrentPage => UIManager.instance.PageController.CurrentPage;

    public void Restore()
    {
        SetLayer(m_LastVisibleLayer);
        // A page with back culling wants the world hidden behind it.
        if (CurrentPage is { BackCulling: true })
            UIManager.HideWorld(true);
        else
            ShowWorld();
    }

    private static void ShowWorld()
    {
        UIManager.HideWorld(false);
        if (CameraController.instance is var camera && camera.Exists() && camera.IsFadingBackground)
            camera.DoFadingBackground(true);
    }

    private void SetLayer(bool isOn) => UIManager.instance.SetLayerOnOff(
        UIManager.instance.GetLayerTransform(m_Layer, m_Layer == UIFrame.Layer.USER ? m_SubLayer : UIFrame.SubLayer.NONE), isOn);
}
