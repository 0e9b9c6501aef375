using Engine;

public partial class MainCameraSwitch
{
    public static XAction<Camera?> OnMainWillCameraChange { get; } = new();

    public int CullLayerMask => -1;
}
