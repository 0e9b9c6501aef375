using Engine;

/// <summary>What is done to the finished picture of the main camera.</summary>
public partial class CameraPostProcessingUber : SingletonBehaviour<CameraPostProcessingUber>
{
    public void Capture3DSceneBlur(RenderTexture target) { }

    public void StopAfterFrame(int frames) { }

    public void Restart() { }
}
