/*
 * Draws the dialogs and alarms with sample data and saves one picture of each per language;
 * nothing compares the pictures, so they are for people to look at. The theory starts DrawDialogs
 * in a fresh process, which loads texts and tables, starts the UI and then opens screen after
 * screen. The local Draw runs the frames, saves the picture and deletes the screens, so whatever
 * is opened between two calls of Draw appears together in one picture.
 */
using Brask.DataTypes;
using Engine;

namespace Tests.UI;

/// <summary>Keeps pictures of the dialogs and alarms in both languages: build/pictures/Dialog*.png.</summary>
public class DialogPictureTests
{
    /// <summary>
    /// A long name inside a colour tag, to show how the item notice copes with little room.
    /// </summary>
    private const string LongName = "<color=#ff3214>잊힌 왕의 서약이 새겨진 흑요석 대검</color>";

    [Theory]
    [InlineData(Languages.Korean)]
    [InlineData(Languages.Japanese)]
    public void Dialogs_appear_in_a_real_window(Languages language)
    {
        Assert.SkipUnless(WalkSetup.HasDisplay, "needs a display; ./test brings one");
        // The language crosses the process border as text and is parsed again in DrawDialogs. The
        // tables and texts loaded there stay out of the process of the other tests.
        FreshProcess.Run(DrawDialogs, language.ToString());
    }

    /// <summary>
    /// Builds the two tables from the content's sources, loads them into their singletons and
    /// removes the built files again.
    /// </summary>
    private static void LoadSlotTables()
    {
        var folder = TableHelper.GetLocalizedTableDirectory();
        TableHelper.BuildTables([typeof(ItemSlotPresetData), typeof(CurrencyInfoData)], Path.Combine(Assets.FindContentFolder(), "table"), folder);
        ItemSlotPresetDataTable.instance.LoadPool();
        CurrencyInfoDataTable.instance.LoadPool();
        // Has to come after both LoadPool calls, which need the files; once loaded, the pools
        // serve the slots without them.
        File.Delete(TableHelper.GetFileName_Binary<ItemSlotPresetData>());
        File.Delete(TableHelper.GetFileName_Binary<CurrencyInfoData>());
    }

    private static void DrawDialogs(string language)
    {
        // The texts come first, because loading them opens a temporary folder as the content.
        // StartUI then opens the real content in its place.
        GameTexts.Load(Enum.Parse<Languages>(language));
        LoadSlotTables();
        using var display = new WindowDisplay(frameCap: 0);
        var input = new RawInput();
        // The host is not live, so time moves only by the steps that Draw gives it, and the
        // pictures do not depend on the machine's speed.
        using var host = new Host(live: false, new CanvasSystem(display, input), new TweenSystem());
        var manager = UITest.StartUI();
        _ = new SceneObject("Services").Add<SceneManager>();
        _ = new SceneObject("Chat").Add<ChatManager>();
        // Two sample items reused below: a single sword and a stack of 12,500 gold, whose count
        // needs far more room.
        var sword = EtcItemClient.Create("흑요석 대검", "Icon_Sword", 5, 1, false);
        var gold = EtcItemClient.Create("골드", "Item_Gold", 1, 12_500, false);

        UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.FIELD_BOSS_BATTLE_EXIT_ARLAM);
        Draw("Question");
        UI_BMessageBox.ShowChatReport();
        Draw("Report");
        var notice = manager.New<UI_BMessageBox_Input>();
        notice.UpdateView(UI_GuildBoard_Situation.TabType.Notice, "오늘 밤 9시에 공성전이 있습니다.\n今夜9時から攻城戦です。");
        Draw("Notice");
        // The same box once more on its other tab and without text, to picture its empty state.
        manager.New<UI_BMessageBox_Input>().UpdateView(UI_GuildBoard_Situation.TabType.Intro, "");
        Draw("Introduction");
        manager.New<UI_BMessageBox_Write>().SetReceiver("夜明けの見張り番", 1, 2);
        Draw("Letter");
        manager.New<UI_BMessageBox_Dictation>().UpdateView("계정 삭제", "지우면 되돌릴 수 없습니다. 계속하려면 아래에 '삭제'라고 써 주세요.");
        Draw("Dictation");
        UI_BMessageBox_Coupon.Show();
        Draw("Coupon");
        var room = manager.New<UI_BMessageBox_ChannelChange>();
        room.UpdateView();
        // Written after UpdateView, so the picture shows 12 whatever UpdateView has put there.
        room.m_CurrentChannel.Text = "12";
        Draw("Room");
        // The warning line is switched on and filled by hand below, so the picture includes it
        // whether or not this sword would call for it.
        var sale = UI_BMessageBox_Sell.ShowOkCancelWithItem(sword);
        (sale.m_TextOverLevelBook.Owner.Active, sale.m_TextOverLevelBook.Text) = (true, TextDataTable.instance.GetText(TextEnum.UI_BMessageBox_Sell_OVERBOOK));
        Draw("Sale");

        // No shop product stands behind this box: its title, price, description, icon and lists
        // are all filled in directly.
        var purchase = manager.New<UI_BMessageBox_Shop>();
        (purchase.m_Title.Text, purchase.m_PriceText.Text) = ("새벽의 꾸러미", "₩12,000");
        purchase.m_ItemDesc.Text = "먼 길을 떠나는 모험가에게 필요한 것을 모았습니다. 무기와 골드, 그리고 길드가 함께 나누는 선물이 들어 있습니다.";
        purchase.m_ItemIcon.Sprite = Assets.Load<Sprite>("Icon_Bag");
        purchase.m_GuildPackgeItem.Active = purchase.m_GuildPackgeItemTooltip.Active = true;
        // Ten slots, swords at even and gold at odd places. Slot 3 alone has the first flag set
        // and slot 4 alone the second, so each mark can be compared with plain neighbours.
        purchase.m_ItemScrollView.SetData(Enumerable.Range(0, 10).Select(index =>
            new UI_ShopRewardSlot.Shown(RewardItem.CreateRewardItem(index % 2 == 0 ? sword : gold), index == 3, index == 4, static _ => { })));
        purchase.m_GuildItemScrollView.SetData(new UI_ShopRewardSlot.Shown[] { new(RewardItem.CreateRewardItem(sword), false, false, static _ => { }) });
        Draw("Purchase");

        manager.New<UI_BMessageBox_Present>().UpdateView(
            new() { BuffName = "새벽의 가호", BuffInfo = "한 시간 동안 공격력이 5% 오릅니다.", BuffIcon = "Icon_Shield", BuyPriceGuildMark = 120 }, new() { char_nick = "夜明けの見張り番" });
        Draw("Present");
        // Eight swords and one gold make nine rewards, each wrapped in its own RewardItem.
        UI_BMessageBox_Reward_Popup.Show(
            [.. Enumerable.Repeat(sword, 8).Select(item => RewardItem.CreateRewardItem(item)), RewardItem.CreateRewardItem(gold)], TextEnum.MSG_TITLE_NOTICE, TextEnum.MESSAGE_UI_BMessageBox_ItemReward_02);
        Draw("Rewards");
        UI_BMessageBox_Help.Show(
            "공성전", "성을 차지한 길드는 한 주 동안 세금을 받습니다.\n성문이 부서지면 안쪽의 수호석을 지켜야 합니다. 수호석이 깨지면 공격한 길드가 성의 새 주인이 됩니다.",
            "Icon_Shield", Align.Left, true, UI_BMessageBox_Help.ButtonType.PartyRaidReward);
        Draw("Help");
        var opened = manager.New<UI_ShowContent_Popup>();
        // Show writes the name, icon and grade into the popup's elements. The description is not
        // among its arguments and is set separately.
        new ShowContentPopupData { Name = "공성전", IconName = "Icon_Shield", Grade = 1 }.Show(opened.m_ContentName, opened.m_IconImage, opened.m_GradeImage);
        opened.m_Description.Text = "매주 일요일 밤, 길드가 성을 두고 싸웁니다. 성을 차지한 길드는 한 주 동안 세금을 받습니다.";
        Draw("Content");
        manager.New<UI_BMessageBox_Guild>();
        Draw("Care");
        manager.New<UI_BMessageBox_MergeRoom>().SetRemainTime(300, 0);
        Draw("Merge");

        // Messages, the quest item notice and the item reward are opened without a Draw between
        // them, so the picture shows how they share the screen.
        var alarms = manager.New<UI_Alarm_Message>();
        alarms.AddMessage("새벽 순찰대가 북쪽 성문에 도착했습니다.", false);
        alarms.AddMessage("敵の斥候が近くにいます。", true);
        alarms.AddMessage("잠시 뒤 필드 보스가 나타납니다.", false);
        var items = manager.New<UI_AlarmManager>();
        items.SetQuestItemGet(LongName, "Icon_Sword", 3, 5, new() { QuestGroupName = "잿불 언덕의 불씨", QuestType = QUEST_TYPE.MAIN });
        UI_BMessageBox_ItemReward.Show(gold, TextDataTable.instance.GetText(TextEnum.MESSAGE_UI_BMessageBox_ItemReward_02));
        Draw("Alarms");

        // Three active skills under one key and one chain skill under another; the MultiDictionary
        // keeps several values for a key, so nothing is overwritten.
        var skills = new MultiDictionary<SpecializeActiveType, SpecializeInfo>();
        foreach (var type in (SpecializeActiveType[])[SpecializeActiveType.ActiveSkill, SpecializeActiveType.ActiveSkill, SpecializeActiveType.ActiveSkill, SpecializeActiveType.ChainSkill])
            skills.Add(type, new(new() { Name = "불타는 대지의 분노", CategoryName = "화염", IconName = "Icon_Star" }));
        manager.New<UI_Alarm_GetSpecializeSkill>().Alarm(skills);
        Draw("Specializations");

        // Runs 13 frames of 1/12 second each, which gives opening animations time to finish before
        // the picture.
        void Draw(string name)
        {
            for (var frame = 0; frame <= 12; frame++)
            {
                display.ReadInput(input);
                display.BeginFrame(new Color(0.34f, 0.45f, 0.4f));
                // In the last frame 12 steps, a full second, have gone by. The picture is asked
                // for before this frame is stepped and ended.
                if (frame == 12)
                    display.SaveScreenshot(Pictures.PathOf($"Dialog{name}.{language}.png"));
                host.Step(1 / 12.0);
                display.EndFrame();
            }
            // Clears the stage, so the next picture does not show screens of this one.
            manager.DeleteAll();
        }
    }
}
