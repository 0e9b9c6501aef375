/// <summary>A party that plays one thing after the other.</summary>
public partial class PartyPlayManager : SingletonBehaviour<PartyPlayManager>
{
    public bool IsPartyPlay => false;

    /// <summary>Players are looked for with whom to enter a content.</summary>
    public bool IsMatching => false;

    public bool RequestPartyPlayCancel(Action onCancel)
    {
        onCancel();
        return true;
    }

    public void UpdateUI() { }
}
