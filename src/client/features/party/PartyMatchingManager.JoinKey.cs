public partial class PartyMatchingManager
{
    /// <summary>The match that goes on at the next game server, once; 0 for none.</summary>
    public long TakeJoinKeyForChangeServer() => 0;
}
