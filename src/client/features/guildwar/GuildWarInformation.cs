/// <summary>Matches, rounds and rewards of the guild war.</summary>
public partial class GuildWarInformation
{
    public bool CanBattleJoin() => false;
}
