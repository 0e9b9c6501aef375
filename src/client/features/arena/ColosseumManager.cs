/// <summary>Runs the arenas.</summary>
public partial class ColosseumManager : SingletonBehaviour<ColosseumManager>
{
    public FIELD_STATE CurrentFieldState { get; private set; } = FIELD_STATE.IDLE;
}
