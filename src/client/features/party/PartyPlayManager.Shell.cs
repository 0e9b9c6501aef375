public partial class PartyPlayManager
{
    public void ClearPartyPlayInfo() { }
}
