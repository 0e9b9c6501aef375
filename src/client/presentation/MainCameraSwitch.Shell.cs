/*
 * Takes these calls without effect: listeners and colour tables stay unchanged.
 */
using Engine;

public partial class MainCameraSwitch
{
    public void EnableAudioListeners(bool enable) { }

    public void ChangePostProcessingLUT(Texture texture) { }

    public void RestorePostProcessingLUT() { }
}
