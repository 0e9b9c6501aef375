/*
 * Turns a choice in the main menu into a page, a popup or a change of scene. The overload for a
 * table row asks the lock of the entry and hands its type to the other overload, whose switch does
 * the opening. Some types have further conditions there, such as a lock of their own, the awaken
 * transformation or a running search for a match. What a page should show first is passed in
 * static fields, which are written before Open is called.
 */
using Engine;

// What the entries of the main menu open.
public sealed partial class UIPageController
{
    private const string SeasonEventInGame = "UI_SeasonEvent_InGame";

    /// <summary>Opens what an entry stands for, or tells how it opens.</summary>
    public void OnMenuContentPageOpen(MainMenuListData entry)
    {
        // When this is false, the guide to the locked content has already been shown by IsOpen.
        if (IsOpen(entry.ContentLimitType))
            OnMenuContentPageOpen(entry.MenuType);
    }

    /// <summary>
    /// Does not know the row's content limit, so a caller with only a type skips that check. A type
    /// without a case does nothing.
    /// </summary>
    public void OnMenuContentPageOpen(MainMenuListType menuType)
    {
        switch (menuType)
        {
            case MainMenuListType.Skill:
            case MainMenuListType.SkillMenu:
                OpenSkills();
                break;
            case MainMenuListType.SpecializeSkill: OpenUnlessTransformed<UIPage_SpecializeSkill>(); break;
            case MainMenuListType.PresetChange: OpenUnlessTransformed<UIPage_Preset>(); break;
            case MainMenuListType.Character:
                // Set before the change of scene is asked for, since that leads away from this
                // menu.
                UIManager.instance.OpenMainMenuWhenReturn = true;
                SceneManager.instance.GoToLobbyScene();
                break;
            case MainMenuListType.CharacterChange: SceneManager.instance.GoToChacterChangeScene(); break;

            case MainMenuListType.Inventory: Open<UIPage_Inventory>(); break;
            case MainMenuListType.Rune: Open<UIPage_Rune>(); break;
            case MainMenuListType.Artifact: Open<UIPage_Artifact>(); break;
            case MainMenuListType.Pet: Open<UIPage_Pet>(); break;
            case MainMenuListType.Craft: Open<UIPage_Craft>(); break;
            case MainMenuListType.Moonstone: Open<UIPage_Moonstone>(); break;
            case MainMenuListType.SoulItem: Open<UIPage_SoulItemInventory>(); break;
            // Asks the lock here as well, so it also holds for a caller that passes only the type.
            // Story does the same.
            case MainMenuListType.Awaken: Open<UIPage_Awaken>(E_CONTENT_TYPE.AWAKEN); break;

            case MainMenuListType.Quest: Open<UIPage_Quest>(); break;
            case MainMenuListType.Mission: Open<UIPage_Mission>(); break;
            case MainMenuListType.Achievement: Open<UIPage_Achieve>(); break;
            case MainMenuListType.GrowthAssignment: Open<UIPage_GrowAssignment>(); break;
            case MainMenuListType.Battle: Open<UIPage_MenuArena>(); break;
            case MainMenuListType.Story: Open<UIPage_Story>(E_CONTENT_TYPE.STORY); break;
            case MainMenuListType.Reward: Open<UIPage_DailyReward>(); break;
            case MainMenuListType.NewReturnMission: OpenReturnMissions(); break;
            case MainMenuListType.SeasonEvent: OpenSeasonEvent(); break;

            case MainMenuListType.Guild: Open<UIPage_Guild>(); break;
            case MainMenuListType.GuildRanking:
                // Guild opens the same page without this flag, so it has to be set before Open to
                // tell the two apart.
                UIPage_Guild.IsOpenGuildRankPage = true;
                Open<UIPage_Guild>();
                break;
            case MainMenuListType.GuildWarRanking: OpenGuildWarRanking(); break;
            case MainMenuListType.Friend: Open<UIPage_Friend>(); break;
            case MainMenuListType.Plaza: Open<UIPage_Plaza>(); break;
            case MainMenuListType.Revenge: Open<UIPage_Revenge>(); break;
            case MainMenuListType.Ranking: Open<UIPage_Ranking>(); break;

            case MainMenuListType.Shop: UtilCode.OpenShop(); break;
            case MainMenuListType.Market: Open<UIPage_Market>(); break;
            case MainMenuListType.Notice: UI_Forum.Open(static forum => forum.ShowWebView(ForumType.NEWS)); break;
            case MainMenuListType.Event: UtilCode.OpenWebEvent(); break;
        }
    }

    /// <summary>
    /// NONE is tested first and never reaches the lock. For other contents the question has a side
    /// effect: a locked one shows its guide, so ask only when the player tries to open something.
    /// </summary>
    private static bool IsOpen(E_CONTENT_TYPE contentType) =>
        contentType == E_CONTENT_TYPE.NONE || !UserDataStorage.LinkToContentsInfo.Value.IsContentLocked(contentType);

    private void Open<T>(E_CONTENT_TYPE contentType) where T : UIPageBase, new()
    {
        if (IsOpen(contentType))
            Open<T>();
    }

    private void OpenUnlessTransformed<T>() where T : UIPageBase, new()
    {
        if (UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40))
            Open<T>();
    }

    private void OpenSkills()
    {
        // Comes before the static fields are written, so a refusal leaves the next inner page of
        // UIPage_Skill alone.
        if (!UtilCode.CanUseContentInAwakenTransformaion(TextEnum.AWAKEN_SYSTEM_MSG_40))
            return;

        (UIPage_Skill.NextInnerPage, UIPage_Skill.PanelType) = (UIPage_Skill.InnerPageTypes.Select, UI_Skill.PanelTypes.Skill);
        Open<UIPage_Skill>();
    }

    private void OpenGuildWarRanking()
    {
        // Membership decides only about the search for a match and OpenGuildWarPage. A member who
        // is being matched gets the notice and no flag is set; another member gets both flags; a
        // player without a guild gets just IsOpenGuildWarRankPage and the page.
        if (UserDataStorage.GuildInfo.Value.IsJoinedGuild())
        {
            if (PartyPlayManager.instance.IsMatching)
            {
                UI_BMessageBox.Show(TextEnum.MSG_TITLE_NOTICE, TextEnum.BATTLEFIELD_MSG_115);
                return;
            }
            GuildWarManager.instance.OpenGuildWarPage = true;
        }
        UIPage_Guild.IsOpenGuildWarRankPage = true;
        Open<UIPage_Guild>();
    }

    private void OpenReturnMissions()
    {
        // Ends without a message when there is no special mission to show.
        if (!SpecialMissionGroupDataTable.instance.CanSpecialMission())
            return;

        UIManager.instance.GetOrNew<UI_NewReturnMission>();
        BackTo();
    }

    private static void OpenSeasonEvent()
    {
        // SEASON_EVENT is asked here whatever limit the row of the entry holds.
        if (IsOpen(E_CONTENT_TYPE.SEASON_EVENT))
            UIManager.instance.GetOrNew<UI_SeasonEventMain>(SeasonEventInGame);
    }
}
