using Engine;
using Tests.Server;

namespace Tests;

/// <summary>Guilds as a player meets them.</summary>
public class GuildWalks
{
    [Fact]
    public void A_player_searches_applies_cancels_and_joins_a_guild_that_takes_everybody() => Walk.Run(JoinAGuild);

    private static void JoinAGuild()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 10, Gold = 5000 });
        UIManager.instance.PageController.Open<UIPage_Guild>();
        walk.Await(() => walk.Sees("Ironvow"));
        walk.Keep("Search");

        walk.Press("Ironvow");
        walk.Keep("Stranger");
        Press(walk, "AskToJoin", "m_uiButtonOk");
        walk.Await(() => walk.Sees("Cancel"));
        walk.Keep("Requested");
        Press(walk, "Cancel", "m_uiButtonOk");
        walk.Await(() => walk.Sees("m_goGuildNone"));

        Press(walk, "SearchTab");
        walk.Press("Emberwatch");
        Press(walk, "AskToJoin", "m_uiButtonOk");
        walk.Await(() => UserDataStorage.GuildInfo.Value.IsJoinedGuild());
        walk.StepSeconds(1);
        walk.Keep("Own");
        Assert.Equal("<Emberwatch>", UserDataStorage.GuildInfo.Value.GuildDisplayName);

        Press(walk, "Members");
        walk.StepSeconds(0.5);
        walk.Keep("Members");
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("Field");
    }

    private static void Press(Walk walk, params string[] buttons)
    {
        foreach (var button in buttons)
        {
            walk.StepSeconds(0.3);
            walk.Press(button);
        }
    }
}
