public partial class BattleInformation
{
    /// <summary>How the player fights now.</summary>
    public SourceValue<BattlePlayType> PlayType { get; } = new();

    /// <summary>Fights as he mostly does here.</summary>
    public void SetToPrimaryPlayType() { }
}
