/*
 * Drives the real client through its title windows and compares what it shows with what the server
 * holds. Each fact hands a private method to Walk.Run, and that method opens a walk in the field
 * with its own server. Titles come from an achievement, a starting reward or a direct grant on the
 * server, and time limits are reached by moving the server's clock. Client state arrives later
 * than the act that causes it, so the steps wait with Await before they press or assert.
 */
using System.Numerics;
using Engine;
using Server;
using Tests.Server;

namespace Tests;

/// <summary>Titles by the player's own clicks, and what he sees of others.</summary>
public sealed class TitleWalks
{
    private const int Rookie = 700001, Keeper = 700002, Conqueror = 700023;

    /// <summary>
    /// Looked up anew at each use, because the character data may be another object after a return
    /// to the character list.
    /// </summary>
    private static CharacterObjectData Me => CharacterManager.instance.GetSelectedCharacterObjectData()!;
    /// <summary>
    /// Tests the one flag, so it also holds while New is set beside it.
    /// </summary>
    private static bool IsReminded => IndicatorManager.TitleIndicatorInformation.IndicatorState.HasFlag(IndicatorState.Attention);

    [Fact]
    public void A_title_is_earned_worn_and_shown() => Walk.Run(Titles);

    [Fact]
    public void Others_are_seen_with_their_titles() => Walk.Run(TitlesOfOthers);

    private static void Titles()
    {
        using var walk = Walk.InField(new() { Level = 9 });
        var player = new GrowthWalker(walk);
        // Level 9 is below the goal, so the title is not reached at the start. The deed is
        // reported to the server without raising the character.
        walk.Server.Run(world => world.Raise(new Acted(world.Players[0].Character, CONTENTS_ACTION.MAX_LEVEL, 10)));
        walk.Await<UI_AchieveAlarm>();
        // The first banner has to be gone, or the later wait for a banner would find this one
        // instead of the one for the title.
        walk.Await(() => !UIManager.instance.uiAchieveAlarm.Exists());

        // Its achievement pays it.
        walk.Open<UI_Achieve>(MainMenuListType.Achievement);
        walk.Press("m_ButtonReceiveReward");
        var reward = walk.Await<UI_AchieveReward>();
        walk.StepSeconds(1);
        walk.Keep("Earned");
        walk.Click(new Vector2(640, 100));
        walk.Await(() => !reward.Exists());

        // The page hides the banner's layer, so it waits.
        walk.StepSeconds(3);
        walk.Press(Key.Escape);
        walk.Press(Key.Escape);
        walk.Await<UI_AchieveAlarm>();
        walk.StepSeconds(0.5);
        walk.Keep("Banner");
        // New stands for the title not yet looked at, Attention for owning one while none is worn.
        // Reading and wearing it clear both further down.
        Assert.Equal(IndicatorState.New | IndicatorState.Attention, IndicatorManager.TitleIndicatorInformation.IndicatorState);

        walk.Press(walk.Await<UI_BattleStatus>().m_uiPlayerStatus.m_ButtonState.Owner);
        var status = walk.Await<UI_CharacterBattleInfo>();
        walk.Keep("Status");
        walk.Press(status.m_TitleButtonState.Owner);
        var titles = walk.Await<UI_TitleInfoPopup>();
        walk.Keep("Unread");
        PressFirst();
        walk.Keep("Read");
        walk.Press(titles.m_RegistButton);
        walk.Await(() => Me.TitleIndex == Rookie, "the title");
        walk.Step();

        // The second press of a double click does not take it off again.
        walk.Click(Input.Mouse);
        walk.StepSeconds(0.5);
        player.AssertInStep();
        walk.Keep("Worn");

        // Another one is asked about, and runs out while it is worn.
        walk.Server.Run(world => world.Get<global::Server.Titles>().Give(world.Players[0].Character, Conqueror, TimeSpan.FromMinutes(2)));
        walk.Await(() => CharacterTitleDataTable.instance.ItemDictionary[Conqueror].InGameData.Enable, "the second title");
        walk.Step();
        PressFirst();
        walk.Press(titles.m_RegistButton);
        // Putting on the first title asked nothing; replacing a worn one has to be confirmed
        // before the change is sent.
        var question = walk.Await<UI_BMessageBox>();
        walk.Keep("Question");
        walk.Press(question.m_uiButtonOk);
        walk.Await(() => Me.TitleIndex == Conqueror, "the other title");
        walk.Step();
        player.AssertInStep();
        walk.Keep("Other");
        walk.Press("Sorting");
        walk.Keep("Orders");
        walk.Press("ByName");
        walk.Press("Grade1");
        walk.Keep("Commons");
        walk.Press(Key.Escape);
        // Both titles have been selected and one is worn, so neither flag is left.
        Assert.Equal(IndicatorState.No, IndicatorManager.TitleIndicatorInformation.IndicatorState);
        walk.Keep("NewStatus");
        walk.Press(Key.Escape);
        walk.StepSeconds(1);
        walk.Keep("Plate");

        walk.Server.Advance(TimeSpan.FromMinutes(3));
        walk.Await(() => Me.TitleIndex == 0, "the end of the title");
        walk.StepSeconds(1);
        player.AssertInStep();
        // Rookie is still owned but nothing is worn, so Attention returns. New does not, since
        // that title was read before.
        Assert.Equal(IndicatorState.Attention, IndicatorManager.TitleIndicatorInformation.IndicatorState);

        // Fetches the rows at each call, because the list may have been rebuilt or reordered since
        // the last one. The waits after it show which title came first: Rookie, then Conqueror.
        void PressFirst() => walk.Press(titles.m_TitleListScrollView.Owner.GetAllBelow<UI_TitleItem>()[0].Owner);
    }

    [Fact]
    public void A_title_whose_goal_is_reached_is_claimed_where_it_is_shown() => Walk.Run(ReachedTitle);

    private static void ReachedTitle()
    {
        // Level 12 is past the goal from the start, so the title can be claimed though no
        // achievement was collected.
        using var walk = Walk.InField(new() { Level = 12 });
        walk.Press(walk.Await<UI_BattleStatus>().m_uiPlayerStatus.m_ButtonState.Owner);
        walk.Press(walk.Await<UI_CharacterBattleInfo>().m_TitleButtonState.Owner);
        var titles = walk.Await<UI_TitleInfoPopup>();
        walk.Press("Grade1");
        // The row is found by the name it displays, after the grade filter has brought it into the
        // list.
        walk.Press(titles.m_TitleListScrollView.Owner.GetAllBelow<UI_TitleItem>().First(static title => title.m_NameText.Text == CharacterTitleDataTable.instance.GetCharacterTitleNameByIndex(Rookie, false)).Owner);
        walk.Keep("Reached");
        walk.Press(titles.m_ClaimButton);
        // The button to wear it comes alive when the claim has been granted, which shows that the
        // title is now owned.
        walk.Await(() => titles.m_RegistButton.IsLive, "the title");
        walk.Keep("Claimed");

        var now = (uint)(NetworkManager.ServerNow - DateTime.UnixEpoch).TotalSeconds;
        // Changes the client's copy alone. With 50 seconds left, about 48 after the pause, the
        // text for the last minute must appear; the pause gives the window time to refresh.
        CharacterTitleDataTable.instance.GetCharacterTitleDataByIndex(Rookie)!.InGameData.Own(new() { expireAt = now + 50 });
        walk.StepSeconds(1.5);
        Assert.True(walk.Sees(TextEnum.Title_LastMinute.Text()));
    }

    [Fact]
    public void A_worn_title_is_there_when_the_character_comes_back() => Walk.Run(TitleAfterLogin);

    private static void TitleAfterLogin()
    {
        using var walk = Walk.InField(new() { Rewards = [Title(Keeper)] });
        // Sent without the title window, since this walk is about what comes back after a new
        // login.
        PacketFlow_Title.CS_CharacterTitleChange(Keeper);
        walk.Await(static () => Me.TitleIndex == Keeper, "the title");
        SceneManager.ReturnToCharacters();
        // The window exists before its slots can be used, so the state is awaited too.
        var characters = walk.Await<UI_CharacterCreate>(static window => window.State == CHARACTER_CREATE_STATE.Slot);
        walk.StepSeconds(1);
        characters.m_characterInfo.OnClick_Select();
        walk.AwaitField();
        walk.StepSeconds(1);
        // The title must be worn again, and the login must not announce it as new or remind him to
        // wear one.
        Assert.Equal((Keeper, IndicatorState.No), (Me.TitleIndex, IndicatorManager.TitleIndicatorInformation.IndicatorState));
        Assert.True(CharacterTitleDataTable.instance.ItemDictionary[Keeper].InGameData.Enable);
        new GrowthWalker(walk).AssertInStep();
        walk.Keep("Back");
    }

    [Fact]
    public void The_reminder_to_wear_a_title_goes_with_the_last_one() => Walk.Run(LastTitle);

    private static void LastTitle()
    {
        using var walk = Walk.InField(new() { Level = 9 });
        // This is the one title he owns. When it ends there is nothing left to wear, so the
        // reminder has to go although he still wears none.
        walk.Server.Run(world => world.Get<global::Server.Titles>().Give(world.Players[0].Character, Conqueror, TimeSpan.FromMinutes(2)));
        walk.Await(static () => IsReminded, "the reminder");
        walk.Server.Advance(TimeSpan.FromMinutes(3));
        walk.Await(static () => !IsReminded, "its end");
    }

    private static void TitlesOfOthers()
    {
        using var walk = Walk.InField(new() { Level = 10 });
        var place = walk.Player.Owner.Position;
        // Stands two metres off on both axes, near enough for the walking client to see him.
        var other = new GivenCharacter { Serial = "other", Name = "Other", Level = 10, Position = place + new Vector3(2, 0, 2), Rewards = [Title(Keeper), Title(Conqueror)] };
        using var first = new ThinClient();
        first.Play(walk.Server, other);
        // The walker is in Players as well, so the other is picked by name; his number finds his
        // figure on the client.
        var number = walk.Server.Run(static world => world.Players.Single(static player => player.Character.Name == "Other").Character.Number);
        Wear(Keeper);
        walk.Keep("Keeper");
        // A second title shows that a change reaches a figure already in sight, not just the first
        // one put on.
        Wear(Conqueror);
        walk.Keep("Conqueror");

        // Who arrives later sees it too.
        using var late = new ThinClient();
        late.Play(walk.Server, other with { Serial = "late", Name = "Late" });
        // The change was sent before he came, so the title has to be part of the spawn itself. The
        // pattern skips spawns of anybody else.
        late.Wait<SC_ActorSpawn>(static spawn => spawn.actorInfo.infoDetail is PlayerActorInfo { currTitleIdx: Conqueror });

        void Wear(int title)
        {
            first.Send(new CS_CharTitleChange { titleIndex = title });
            // The figure may not have appeared yet, so its existence is checked before its title
            // is read.
            walk.Await(() => CharacterManager.instance.GetCharacterObject(number) is var figure && figure.Exists() && figure.CharacterData.TitleIndex == title, "the title");
            walk.StepSeconds(1);
        }
    }

    private static Reward Title(int index) => Reward.Of(E_REWARD_TYPE.CHARACTER_TITLE, 1, index);
}
