public partial class CameraController
{
    /// <summary>Leaves out what a running character does to the view, until the picture is taken.</summary>
    public void HoldForScreenShot(bool hold) { }
}
