public partial class PartyPlayManager
{
    /// <summary>Players are looked for with whom to enter a content.</summary>
    public bool IsMatching => false;
}
