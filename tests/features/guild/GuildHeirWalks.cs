/*
 * Lets a player without a guild find Oldforge by its category, join it, become its master and then
 * publish and withdraw an advertisement. He acts through the client's windows, while Aldis, a
 * second member who only exchanges packets, checks what the server tells the others. The order is
 * fixed, since taking over needs membership and advertising needs the master's place.
 */
using Engine;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>A guild whose master has not been seen for days.</summary>
public class GuildHeirWalks
{
    [Fact]
    public void A_player_finds_a_guild_by_its_category_takes_it_over_and_advertises_it() => Walk.Run(TakeOver);

    private static void TakeOver()
    {
        using var walk = Walk.InField(new() { Class = E_CHARACTER_INDEX.MAGE, Level = 10, Gold = 5000 });
        walk.Open<UI_GuildSystem>(MainMenuListType.Guild);
        walk.Await(() => walk.Sees("Ironvow"));
        Press(walk, "Filter");
        // The selector's items are indexed by the value of the category.
        walk.Press(walk.Await<UI_GuildTrend_Popup>().m_GuildCategorySelector.m_GuildCategoryItems[(int)E_GUILD_CATEGORY.COMMUNICATION]);
        walk.StepSeconds(0.3);
        walk.Keep("Filter");
        Press(walk, "m_ApplyButton");
        walk.StepSeconds(0.5);
        walk.Keep("Filtered");
        walk.Press("Oldforge");
        Press(walk, "AskToJoin", "m_uiButtonOk");
        // Nobody accepts him here, so the guild has to take him by itself.
        walk.Await(() => Guild.IsJoinedGuild());

        // A second member sees everything at once, but the place is not his.
        using var aldis = new ThinClient();
        aldis.Play(walk.Server, new() { Serial = "a", Name = "Aldis", Level = 14, Gold = 1000 });
        Assert.Equal(E_RESULT.SUCCESSED, aldis.Ask<SC_GuildJoinReqReg>(new CS_GuildJoinReqReg { guildNo = Guild.GetGuildSerial() }).result);
        // Any refusal will do; only success would be wrong.
        Assert.NotEqual(E_RESULT.SUCCESSED, aldis.Ask<SC_GuildCheckMasterLastLogoutTime>(new CS_GuildCheckMasterLastLogoutTime()).result);
        walk.Await(() => walk.Sees("TakeOver"));
        walk.StepSeconds(1);
        walk.Keep("Absent");
        Press(walk, "TakeOver");
        walk.Await<UI_GuildMasterChange_Popup>();
        walk.StepSeconds(0.3);
        walk.Keep("Offer");
        walk.Press(Key.Enter);
        walk.Await(() => Guild.ChecktGuildAuthMaster());
        // Both sides must name the same new master: the client's own data and the notice that
        // Aldis received.
        Assert.Equal(Guild.Guild.masterCharNo, aldis.Wait<SC_GuildActionDelivery>(static notice => notice.action == E_GUILD_ACTION_DELIVERY.MASTER_CHANGE).reqCharNo);
        walk.StepSeconds(1);
        walk.Keep("Master");
        Press(walk, "TakeOverLater");
        walk.StepSeconds(0.3);
        walk.Keep("NobodyAbsent");
        Press(walk, "m_uiButtonOk", "IntroTab", "EditText");
        var words = walk.Await<UI_BMessageBox_Input>();
        walk.Press(words.m_uiWriteInput);
        // Backspace deletes what stands before the cursor, so the cursor has to be at the end or
        // the loop would never empty the field.
        walk.Press(Key.End);
        while (words.m_uiWriteInput.Text != "")
            walk.Press(Key.Backspace);
        walk.Type("We forge!");
        walk.Keep("Advertisement");
        walk.Press(words.m_textBtn);
        Press(walk, "m_uiButtonOk");
        Assert.Equal("We forge!", aldis.Wait<SC_GuildChangeIntroDelivery>().intro);
        walk.StepSeconds(1);
        walk.Keep("Advertised");

        // What the other does shows while he looks on.
        aldis.Ask<SC_GuildMemberLeave>(new CS_GuildMemberLeave());
        walk.StepSeconds(1);
        walk.Keep("OneLess");
        Press(walk, "IntroTab", "EditText");
        walk.Press(walk.Await<UI_BMessageBox_Input>().m_textBtn);
        // The same button that published the text now takes it back, and an expiry time of 0
        // stands for no advertisement.
        walk.Await(() => Guild.Guild.advertiseExpireTime == 0);
        walk.StepSeconds(1);
        walk.Keep("TakenBack");
    }

    /// <summary>
    /// Read anew at each use, so that the waits see what has arrived meanwhile.
    /// </summary>
    private static GuildInformation Guild => UserDataStorage.GuildInfo.Value;

    /// <summary>
    /// Pauses before each press so that a window opened by the one before can appear; three buttons
    /// take 0.9 seconds.
    /// </summary>
    private static void Press(Walk walk, params string[] buttons)
    {
        foreach (var button in buttons)
        {
            walk.StepSeconds(0.3);
            walk.Press(button);
        }
    }
}
