/// <summary>Whether an actor fights.</summary>
public partial class BattleStateController
{
    public bool IsBattleMode { get; private set; }
}
