public partial class PartyPlayManager : SingletonBehaviour<PartyPlayManager>
{
    public bool IsPartyPlay => false;

    public bool IsMatching => false;

    /// <summary>
    /// Runs onCancel before returning, so its effects are already in place when the caller sees
    /// true.
    /// </summary>
    public bool RequestPartyPlayCancel(Action onCancel)
    {
        onCancel();
        return true;
    }

    public void UpdateUI() { }

    public void ClearPartyPlayInfo() { }
}
