public partial class GuildWarInformation
{
    public bool CanBattleJoin() => false;
}
