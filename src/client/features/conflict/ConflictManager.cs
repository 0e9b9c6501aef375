/// <summary>The conflict on the map that the player stands on.</summary>
public partial class ConflictManager : Singleton<ConflictManager>
{
    /// <summary>Seconds before a holy war in which nobody enters any more.</summary>
    public float HolyWarStartMargin =>
        CommonConfigDataTable.instance.FindFloatValue(CommonConfigData.Keys.HolyWarUserDivisionStartCountdownSeconds, 0);

    public E_CONFLICT_EVENT_STATE CurrentConflictStateType { get; private set; }
    public XAction<E_FIELD_CONFLICT, E_CONFLICT_EVENT_STATE> OnConflictStateChanaged { get; } = new();

    public void Clear() { }

    public void ClearConflictObjects() { }

    public void LoadConflictObjects(SceneData scene) { }

    public void UpdateHolyWarInfo() { }

    public void StartHolyWarJoin() { }

    /// <param name="target">Where the player goes from there; his last field if there is none.</param>
    public void ExitHolyWarField(bool openPage, SceneData? target) { }
}
