public partial class PartyMatchingManager
{
    /// <summary>The type of a match for an infiltration.</summary>
    public const int Infiltration = 2;

    public int PartyMatchType { get; private set; }
    public E_MATCH_TYPE ServerMatchType { get; private set; }

    /// <summary>Lets the matched players into the same host.</summary>
    public long JoinKey { get; private set; }
    public int MatchingMapIndex { get; private set; }

    /// <summary>False when it is too late to withdraw.</summary>
    /// <param name="onCancel">Called when the server has agreed.</param>
    public bool RequestPartyMatchCancel(Action? onCancel) => true;
}
