/*
 * Plays three long sessions on the client's screens against a running server: points and options
 * are spent and taken back, their effect is shown in a fight, and specialisations are reinforced
 * and chained. A session is one chain of steps in which levels, prices, open pages and picked rows
 * carry over, so a changed step can shift the sums asserted further down. Press, Choose, Keep and
 * Leave work the interface and let time pass between clicks. Assertions mostly read the client's
 * own models, and the server is reached directly for what a player cannot do, such as setting a
 * level.
 */
using Engine;
using Server;

namespace Tests;

public class SkillWalks
{
    private const int Whirlwind = 146011, Eruption = 290611, Crystal = 180013, Fang = 180012, DragonAxe = 181700;

    [Fact]
    public void Points_and_options_are_spent_and_taken_back() => Walk.Run(SkillWindow);

    [Fact]
    public void What_was_learned_shows_in_a_fight() => Walk.Run(SkillFight);

    [Fact]
    public void An_awakened_character_reinforces_and_chains() => Walk.Run(SkillReinforcing);

    /// <summary>
    /// Looked up anew at each use, like the property below, so an assertion after a click sees the
    /// present state.
    /// </summary>
    private static SkillModel Model => SkillModel.m_Model;
    private static SpecializeInformation Specializations => UserDataStorage.SpecializeInfo.Value;

    private static void SkillWindow()
    {
        using var walk = Walk.InField(new()
        {
            Level = 12,
            Gold = 100_000,
            Rewards = [Reward.Of(E_REWARD_TYPE.USER_CASH, 100), Reward.Of(E_REWARD_TYPE.ITEM, 50, Crystal), Reward.Of(E_REWARD_TYPE.ITEM, 50, Fang)],
        });
        var panels = walk.Open<UI_Skill>(MainMenuListType.Skill).m_PanelSkill;
        var slots = ((UI_Skill_ActiveSkillOptionSetView)panels.m_ActivePanel.m_SkillOptionSetView).Slots;
        // Level 12 gives 22 points. The steps to levels 2 and 3 cost 1 and 2, which leaves 19.
        Press(walk, "Raise", "Raise");
        Assert.Equal(19, Model.RemainPoint);
        // The third option slot needs the skill at level 3, which the raises have just reached.
        // The first choice fills it and the second exchanges it, together for 1,500 gold and one
        // Crystal.
        Choose(walk, slots[2], 0);
        Choose(walk, slots[2], 1, "Change");
        Assert.Equal((98_500, 49), (UserDataStorage.AccountInfo.Value.GetCurrency(E_PRICE_TYPE.COIN), SkillOptionUtil.Bag.GetStackableItemCount(Crystal)));
        EarnWhileChoosing(walk, slots[2]);
        Choose(walk, slots[0], 0);
        Press(walk, "Lower");
        // Back at level 2 the third slot is shut, although its option has been paid for.
        Assert.True(slots[2].m_DisableObject.Active);
        Keep(walk, "Active");

        Press(walk, "PassiveTab", "Raise");
        Choose(walk, Walk.Row(((UI_Skill_PassiveSkillOptionSetView)panels.m_PassivePanel.m_SkillOptionSetView).m_ScrollView, 0), 2);
        Press(walk, "Points");
        Keep(walk, "Passive");
        Assert.Equal("22\n0\n2", walk.Find("m_TextDetail").Get<Label>()!.Text);
        // Two points are bought here, which turns the 22 into the 24 asserted below.
        Press(walk, "BuyPoints", "More");
        Keep(walk, "Buy");
        walk.AssertFollows(CurrencyType.UserCashPaid, static () => UIManager.instance.Get<UI_BuySkillPointPopup>()!.m_cash.Color);
        Press(walk, "m_btnBuy", "m_BuyButton", "m_SkillOptionListPopupButton");
        Assert.Equal(24, Model.GetTotalPoint());
        Keep(walk, "Options");
        walk.Press(Key.Escape);

        Press(walk, "Lower");
        Assert.Equal(0, Model.PassiveSkills.Skills_Passive[0].Level);
        Press(walk, "SlotsTab");
        // Releasing the second skill leaves a hole and moves nothing up. The fifth row is then
        // picked and put into the third slot, so the check expects a 0 between Whirlwind and
        // Eruption.
        walk.Press(Walk.Row(panels.m_ManagementPanel.m_ScrollView, 1).Owner.FindBelow("m_ButtonRelease")!);
        walk.StepSeconds(0.2);
        walk.Press(Walk.Row(panels.m_ManagementPanel.m_ScrollView, 4));
        Keep(walk, "Slots");
        walk.Press(panels.m_ManagementPanel.m_SkillSlots[2]);
        walk.StepSeconds(0.2);
        Assert.Equal([Whirlwind, 0, Eruption], walk.Player.Controllers.ActiveSkillController.Skills.Take(3).Select(skill => skill?.Index ?? 0));

        // The lists of dungeons judge him by what he can do now.
        Assert.Equal(walk.Player.CharacterData.TotalAttack, PresetHandler.GetCachedPresetStatusList(PresetHandler.CurrentPresetType).totalAttackPoint);

        // Who has picked a skill, and not its slot yet, can go on after a level-up.
        walk.Press(Walk.Row(panels.m_ManagementPanel.m_ScrollView, 1));
        walk.Server.Run(world => world.Get<Levels>().SetLevel(world.Players[0].Character, 15));
        // The level was set on the server, so the walk waits until the client has heard of it.
        walk.Await(() => walk.Player.CharacterData.Level == 15);
        Keep(walk, "HalfChosen");
        Press(walk, "ActiveTab");
        GrowSpecializeOption(walk);
        // Both tabs give back what they took: 28 points for level 15, at two for each level after
        // the first, and the two that were bought.
        Press(walk, "PassiveTab", "Raise", "ResetPoints", "m_uiButtonOk");
        Assert.Equal(30, Model.RemainPoint);
        Keep(walk, "Reset");

        // Who has bought all that he can is told so.
        var bought = walk.Player.CharacterData.SkillPointInfo.paidSkillPoint;
        // Raised in the client's character data alone, to reach the limit without paying. It is
        // put back after the message, as the sums below count on two bought points.
        walk.Player.CharacterData.SetSkill_PaidSP(UI_BuySkillPointPopup.skill_max_count);
        Press(walk, "BuyPoints", "m_uiButtonOk");
        walk.Player.CharacterData.SetSkill_PaidSP(bought);
        new GrowthWalker(walk).VisitShop();

        // Three skills at their highest level take every point.
        Press(walk, "ActiveTab");
        // A skill at level 5 has cost 1 + 2 + 3 + 4 = 10, so three of them use up the 30.
        for (var skill = 0; skill < 3; skill++)
        {
            walk.Press(Walk.Row(panels.m_ActivePanel.m_ScrollView, skill));
            Press(walk, "Raise", "Raise", "Raise", "Raise");
        }
        Assert.Equal(0, Model.RemainPoint);
        Keep(walk, "Spent");

        // The last point is too little for any passive skill.
        Press(walk, "Lower", "Lower", "Lower", "PassiveTab");
        // The third skill was still picked when it went from level 5 to 2, which freed 4 + 3 + 2 =
        // 9 points. The passives take 8 of them. The tab must then show no mark, although a point
        // remains, because nothing can be bought with it.
        for (var skill = 0; skill < 4; skill++)
        {
            walk.Press(Walk.Row(panels.m_PassivePanel.m_ScrollView, skill));
            Press(walk, "Raise", "Raise");
        }
        Assert.Equal(1, Model.RemainPoint);
        Assert.False(walk.Find("PassiveTab").Get<UI_TabNode>()!.IsAttention);

        // The news has waited until he is back.
        Assert.False(UIManager.instance.Get<UI_Alarm_GetSpecializeSkill>().Exists());
        Leave(walk);
        walk.Await<UI_Alarm_GetSpecializeSkill>();
        walk.StepSeconds(1);
        Keep(walk, "Alarm");
    }

    /// <summary>What the player earns while he still chooses lets him pay.</summary>
    private static void EarnWhileChoosing(Walk walk, Component slot)
    {
        // The slot must hold an option already, and the row picked must be another one, since the
        // button watched here is the one for a change.
        walk.Press(slot);
        var popup = walk.Await<UI_SkillOption_Popup>();
        walk.Press(Walk.Row(popup.m_ScrollView, 0));
        var (account, gold) = (UserDataStorage.AccountInfo.Value, SkillOptionUtil.Gold);
        // The popup stays open and the row stays picked while the gold changes, so the button has
        // to follow by itself. The old sum is put back and Escape leaves without paying, which
        // keeps the later prices right.
        account.SetCurrencies((CurrencyType.Gold, 0));
        Assert.False(popup.m_ChangeButton.Interactable);
        account.SetCurrencies((CurrencyType.Gold, gold));
        Assert.True(popup.m_ChangeButton.Interactable);
        walk.Press(Key.Escape);
        walk.StepSeconds(0.2);
    }

    private static void GrowSpecializeOption(Walk walk)
    {
        Choose(walk, walk.Find("ChooseSpecialize").Get<Button>()!, 0);
        Choose(walk, walk.Find("ChangeSpecialize").Get<Button>()!, 1);
        Press(walk, "m_SkillOptionLevelUpButton");
        Keep(walk, "Grow");
        // The level is read again before each turn, so the number of presses is not fixed. Enter
        // has to close the result, or it would lie over the button that the next turn presses.
        while (SkillOptionUtil.Set!.GetActiveSkillOptionSpecializeData(Whirlwind)!.SlotLevel < 3)
        {
            Press(walk, "m_LevelupButton");
            walk.StepSeconds(0.6);
            Keep(walk, "Outcome");
            walk.Press(Key.Enter);
            Assert.False(PacketFlow.TryGetScreen<UI_SkillExtensionLevelup_Result>(out _));
        }

        // The level replaces the one before: only what it adds to that is a gain.
        Assert.Contains("▲5%", walk.Await<UI_StatusGrowth>().m_ActiveSkillOptionText.Text, StringComparison.Ordinal);
        walk.Press(Key.Escape);
        Keep(walk, "Grown");
    }

    private static void SkillFight()
    {
        const int Slow = 149002;

        using var bout = new Sparring(E_CHARACTER_INDEX.WARRIOR, nameof(SkillFight));
        var walk = bout.Walk;
        bout.Meet();
        // Both values are taken before any point is spent, as the measure for the comparison after
        // the raises.
        var (plain, wait) = (Strike(bout, 0), bout.Skills.SkillCoolDownTimeMax[0]);
        // Client and server count cooldowns separately. Both are cleared, or the one left running
        // could hold back the next strike.
        bout.OnServer(static (player, _) => player.Cooldowns.Clear());
        bout.Skills.InitSkillCoolDownTime();

        var panels = walk.Open<UI_Skill>(MainMenuListType.Skill).m_PanelSkill;
        Press(walk, "Raise", "Raise", "Raise", "Raise");
        Choose(walk, ((UI_Skill_ActiveSkillOptionSetView)panels.m_ActivePanel.m_SkillOptionSetView).Slots[4], 0);
        Choose(walk, walk.Find("ChooseSpecialize").Get<Button>()!, 0);
        Press(walk, "SlotsTab");
        // Here the slot is picked before the skill, the other way round than in SkillWindow. The
        // fifth skill lands in the fourth slot, which is why Digit4 starts it later.
        walk.Press(panels.m_ManagementPanel.m_SkillSlots[3]);
        walk.Press(Walk.Row(panels.m_ManagementPanel.m_ScrollView, 4).Owner.FindBelow("m_ButtonRegist")!);
        walk.StepSeconds(0.2);
        Press(walk, "PassiveTab", "Raise");
        walk.Press(Walk.Row(panels.m_PassivePanel.m_ScrollView, 3));
        Press(walk, "Raise", "Raise");
        Leave(walk);
        Assert.InRange(Strike(bout, 0), plain * 1.3, plain * 3);
        // The wait must fall by 6%: 10 would become 9.4.
        Assert.Equal(wait * 0.94f, bout.Skills.SkillCoolDownTimeMax[0], 0.01f);

        var lists = walk.Open<UI_SpecializeSkill>(MainMenuListType.SpecializeSkill).m_PanelSpecialize;
        Press(walk, "ChainTab");
        walk.Press(lists.m_ActivePanel.m_SpecializeInfoGroup[0].Buttons[1]);
        Keep(walk, "Specializations");
        walk.Press(lists.m_EquipSpecilizeSkillUI.m_SpecializeActiveSkillSlots[0]);
        Leave(walk);
        // Equipping starts a cooldown, though not at once. Clearing it before it has begun would
        // leave it to run afterwards.
        walk.Await(() => bout.Skills.SpecializeCoolDownTimeCurrent[0] > 0);
        bout.Skills.InitSpecializeSkillCoolDownTime();
        bout.Face();

        // It links with what weakens the enemy already.
        walk.StepSeconds(0.2);
        // One second is enough to light the link and press the button. Slow has run out when the
        // burn is awaited, so the two states counted there are the bleeding and the burn.
        PlayScreenWalks.AddState(bout.Monster, Slow, seconds: 1);
        var (pad, states) = (walk.Await<UI_ActionSlotPad>(), bout.Monster.Controllers.StateController.StateInfoList);
        var button = pad.ButtonOf(UI_BaseSlotPad.SlotIndex.SPECIALIZE1);
        Assert.True(button.m_LinkEnemyOn!.Active);
        walk.Press(button);
        Assert.True(pad.m_LinkMessageVeryGood!.Active && !button.m_LinkEnemyOn.Active);
        walk.Await(() => states.Any(static state => state.StateData.Index != Slow), "the monster to bleed");

        // The tooltip closes by itself after a second, and Keep uses up 0.3 of it before the
        // picture.
        SkillTooltipManager.instance.Show(2, 9, bout.Skills.Skills[1]!.Name, bout.Skills.Skills[1]!.Description, Box.Of(walk.Find("Skill2")), autoCloseTime: 1);
        var tooltip = walk.Await<UI_Skill_Tooltip>();
        Keep(walk, "Tooltip");
        walk.Await(() => !tooltip.Exists());

        bout.Skills.InitSkillCoolDownTime();
        bout.Begin(Key.Digit4, AIStateTypes.Skill04);
        walk.Await(() => states.Count == 2, "the fifth skill to burn it");

        // Automatic play fights on behind the pages.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Auto;
        walk.StepSeconds(1);
        panels = walk.Open<UI_Skill>(MainMenuListType.Skill).m_PanelSkill;
        Press(walk, "SlotsTab");
        // A release during the fight is answered with a box, which must be closed before Leave can
        // count on its Escapes.
        walk.Press(Walk.Row(panels.m_ManagementPanel.m_ScrollView, 4).Owner.FindBelow("m_ButtonRelease")!);
        Keep(walk, "Fighting");
        walk.Press("m_uiButtonOk");
        Leave(walk);
        walk.Press(pad.returnButton);
        Keep(walk, "FarFromTheCamp");

        // He is told to fight by hand, and gets away then.
        UserDataStorage.BattleInfo.PlayType.Value = BattlePlayType.Manual;
        ((PlayerController)walk.Player.Controllers.BController).OnPlayTypeChosen(BattlePlayType.Manual);
        // His last action is allowed to end, so that the state checked below comes from the
        // button.
        bout.AwaitRest();
        walk.Press(pad.returnButton);
        Assert.Equal(AIStateTypes.Returning, bout.PlayerState);
    }

    /// <summary>The median blow of a skill. The server must have taken what the client showed.</summary>
    private static uint Strike(Sparring bout, int slot)
    {
        bout.AwaitRest();
        bout.Face();
        // Emptied once he rests and faces the monster, so that hits of an earlier action are not
        // counted with this one.
        bout.Shown.Clear();
        bout.Taken.Clear();
        // Slots count from 0 but keys and states from 1: slot 3 means Digit4 and Skill04.
        bout.Begin(Key.Digit1 + (short)slot, AIStateTypes.Skill01 + slot);
        bout.AwaitRest();
        // Gives the server's side of the last hits time to arrive before the two lists are
        // compared.
        bout.Walk.StepSeconds(0.2);
        var blows = bout.Shown.FindAll(hit => hit.Victim == bout.Monster.ActorID);
        Assert.Equal(blows, bout.Taken.Where(hit => hit.Victim == bout.Monster.ActorID));
        // Of four blows this is the third lowest, so one unusually hard hit does not decide the
        // result. Without any blow ElementAt throws, and a strike that missed fails here.
        return blows.Select(hit => hit.Damage).Order().ElementAt(blows.Count / 2);
    }

    private static void SkillReinforcing()
    {
        using var walk = Walk.InField(new() { Level = 30, Awakenings = 2, Gear = [DragonAxe], Rewards = [Reward.Of(E_REWARD_TYPE.CHAR_CASH, 100)] });
        var lists = walk.Open<UI_SpecializeSkill>(MainMenuListType.SpecializeSkill).m_PanelSpecialize;
        var slots = lists.m_EquipSpecilizeSkillUI;
        Equip("PassiveTab", lists.m_PassivePanel, slots.m_SpecializePassiveSkillSlots[1]);
        Keep(walk, "Passive");
        CharacterWalks.AssertOwnSumIsTheServers(walk.Player.CharacterData);
        Press(walk, "m_UnEquipButton");
        Assert.Null(Specializations.PassiveSpecializeSkill[1]);
        Keep(walk, "TakenOff");
        Equip("ChainTab", lists.m_ChainPanel, slots.m_SpecializeChainSkillSlots[0]);
        Equip("ActiveTab", lists.m_ActivePanel, slots.m_SpecializeActiveSkillSlots[0]);

        Press(walk, "LearnTab");
        walk.Press("m_LearnButton");
        walk.Click(Input.Mouse);
        walk.Step();
        // Two clicks in quick succession buy one step and not two: level 2, for 2 of the 16
        // points.
        Assert.Equal((2, 14), (Specializations.ActiveSpecializeSkill[0]!.Data.Level, Specializations.RemainSpecializeSkillPoint));
        Keep(walk, "Reinforced");
        Press(walk, "ResetPoints", "m_uiButtonOk", "SlotsTab");
        Assert.Equal((1, 16), (Specializations.ActiveSpecializeSkill[0]!.Data.Level, Specializations.RemainSpecializeSkillPoint));
        Keep(walk, "Reset");
        walk.Press(slots.m_WeaponSpecializeSkillSlot);
        Keep(walk, "Weapon");

        Leave(walk);
        var skills = walk.Player.Controllers.ActiveSkillController;
        // Freshly equipped skills would still be waiting, and the keys below would do nothing.
        skills.InitSpecializeSkillCoolDownTime();

        // The tap is shorter than the evasion, which leads away from the people of the camp.
        walk.Hold(Key.S, () => walk.Press(Key.Digit5));
        walk.Press(Key.Digit6);
        walk.StepSeconds(1);
        Keep(walk, "Chain");
        Assert.Equal(Specializations.ChainSpecializeSkill[0]!.Data.Name, Explained("SpecializeChain1"));
        // A tap of 0.1 seconds uses the skill, whereas Explained holds the button for a second to
        // read about it.
        walk.Hold("SpecializeChain1", seconds: 0.1);
        walk.Await(() => walk.Player.Controllers.StateController.StateInfoList.Count == 2, "both buffs");
        Assert.Equal(skills.SkillEvade!.Name, Explained("Evasion"));
        SwitchPresetsAndBack(walk);
        // A change of presets must neither clear nor restart the cooldown of the active skill, so
        // it has to lie at least 1 away from both ends. The weapon's skill, at index 2, must stand
        // at its full time.
        Assert.InRange(skills.SpecializeCoolDownTimeCurrent[0], 1, skills.SpecializeCoolDownTimeMax[0] - 1);
        Assert.Equal(skills.SpecializeCoolDownTimeMax[2], skills.SpecializeCoolDownTimeCurrent[2]);

        var card = BagWalks.Inspect(walk, BagWalks.Open(walk), DragonAxe);
        walk.Press(card.m_SkillSlotTemplate);
        Assert.Equal(skills.SkillSpecialize[2]!.Name, walk.Await<UI_SkillUp_Popup>().m_Name.Text);
        Keep(walk, "ItemSkill");

        string Explained(string button)
        {
            // The mouse button is set by hand because the title has to be read while it is down.
            // The pause after the release lets the tooltip go, or the next call could read the old
            // one.
            walk.PointAt(walk.Find(button));
            walk.Display.Next.ButtonsDown = MouseButtons.Left;
            walk.StepSeconds(1);
            var title = walk.Await<UI_Skill_Tooltip>().m_Card.m_Title.Text;
            walk.Display.Next.ButtonsDown = MouseButtons.None;
            walk.StepSeconds(0.2);
            return title;
        }

        void Equip(string tab, UI_SpecializeBasePanel list, Component slot)
        {
            Press(walk, tab);
            walk.Press(list.m_SpecializeInfoGroup[0].Buttons[0]);
            walk.Press(slot);
            walk.StepSeconds(0.2);
        }
    }

    private static void SwitchPresetsAndBack(Walk walk)
    {
        // Expects preset 0 to be in use, so that going to 1 and then to 0 ends where it began.
        foreach (var preset in (int[])[1, 0])
        {
            PresetHandler.ChangePresetIndex(preset, forceChange: false);
            walk.Await(() => PresetHandler.CurrentPresetIndex == preset);
            walk.StepSeconds(0.2);
        }
    }

    private static void Press(Walk walk, params string[] names)
    {
        // A name is looked up after the pause that follows the one before it, so a list can open a
        // popup and go on with a button inside it.
        foreach (var name in names)
        {
            walk.Press(name);
            walk.StepSeconds(0.2);
        }
    }

    private static void Choose(Walk walk, Component slot, int candidate, string? picture = null)
    {
        walk.Press(slot);
        var popup = walk.Await<UI_SkillOption_Popup>();
        walk.Press(Walk.Row(popup.m_ScrollView, candidate));
        if (picture is not null)
            Keep(walk, picture);
        // An empty slot offers Submit and a filled one Change, so whichever is live gets pressed.
        // Any picture has to be taken before this, while the popup is still open.
        walk.Press(popup.m_SubmitButton.IsLive ? popup.m_SubmitButton : popup.m_ChangeButton);
        walk.StepSeconds(0.2);
    }

    private static void Keep(Walk walk, string name)
    {
        // Lets the page settle before the picture is taken.
        walk.StepSeconds(0.3);
        walk.Keep(name);
    }

    private static void Leave(Walk walk)
    {
        walk.StepSeconds(0.2);
        // The pages are counted once, at the start: three take two Escapes, and a single one takes
        // none. A popup still open would use up an Escape and leave a page behind, so close it
        // before the call.
        for (var pages = UIManager.instance.PageController.PageCount; pages > 1; pages--)
        {
            walk.Press(Key.Escape);
            walk.StepSeconds(1);
        }
    }
}
