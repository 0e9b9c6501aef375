/// <summary>How the player fights: by hand or automatically, and what dying costs him now.</summary>
public partial class BattleInformation
{
    /// <summary>How the player fights now.</summary>
    public SourceValue<BattlePlayType> PlayType { get; } = new();

    /// <summary>Fights as he mostly does here.</summary>
    public void SetToPrimaryPlayType() { }

    public void ResetRevivePenalty() { }
}
