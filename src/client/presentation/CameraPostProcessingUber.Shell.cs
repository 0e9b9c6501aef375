/*
 * Leaves a preview camera as it is: the body is empty.
 */
using Engine;

public partial class CameraPostProcessingUber
{
    public static void SetUpPreviewCamera(Camera camera) { }
}
