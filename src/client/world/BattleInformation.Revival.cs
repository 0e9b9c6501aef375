public partial class BattleInformation
{
    public void ResetRevivePenalty() { }
}
