/*
 * Shows the play options and writes each change straight into Configuration, which stores it.
 * OnAwake draws every control from Configuration without notifying, so that opening the page
 * changes nothing. After that the buttons flip or choose a value, the checkboxes pass on their
 * state, and the slider converts percent to a fraction. Some choices must also reach what is
 * already on the screen: wings, pets, the main menu and, when the page is disabled in screenshot
 * mode, the name tags. The tier icon goes to the server as well.
 */
using Brask.UI;
using Engine;

/// <summary>The options of play: what goes by itself, what others show, and what stands over the player's head.</summary>
public sealed class UI_ConfigurationGame : UIBase
{
    /// <summary>
    /// The slider counts whole percent while Configuration keeps a fraction: 35 on the slider is
    /// stored as 0.35.
    /// </summary>
    private const float Percent = 0.01f;

    public OnOffPair m_AutoTraitSkill;
    public OnOffPair m_manualTargetingCameraFix;
    public OnOffPair m_viewOtherUserDamage;
    public OnOffPair m_viewOtherUserWing;
    public OnOffPair m_viewOtherUserPet;
    public OnOffPair m_useRecommendQuest;
    public OnOffPair m_ManualMatchAutoDeny;
    public OnOffPair m_SummonRequestAutoDeny;
    public OnOffPair m_AutoHolyWarMatch;
    public OnOffPair m_viewGuildShareMaterialPopup;
    public OnOffPair m_MainMenuMinimize;

    /// <summary>Nearest enemies first, or the weakest.</summary>
    public OnOffPair[] m_targetingDistanceButtons = [];

    /// <summary>The guide to the target hides by itself, or stays.</summary>
    public OnOffPair[] m_targetingHUDAutoHidingButtons = [];
    public Slider m_autoHPPotionConditionSlider;
    public Label m_autoHPPotionConditionText;

    public Toggle m_CheckboxInfoNickname;
    public Toggle m_CheckboxInfoClass;
    public Toggle m_CheckboxInfoTitle;
    public Toggle m_CheckboxInfoGuild;
    public Toggle m_CheckboxInfoPartyNum;

    /// <summary>One of the two icons is always shown.</summary>
    public Toggle m_CheckboxInfoColosseumTier;
    public Toggle m_CheckboxInfoArenaTier;
    public Toggle m_CheckboxScreenShotModeUserInfo;
    public Toggle m_CheckboxScreenShotModeMonsterInfo;
    public Toggle m_CheckboxScreenShotModeNpcInfo;

    /// <summary>Seen on devices whose platform records the screen.</summary>
    public SceneObject m_RecordObj;

    /// <summary>Missing until the game has wings.</summary>
    public SceneObject m_UserWingView;

    public override void OnAwake()
    {
        // The wing row is shown unless the content limits list the wing slots as hidden.
        m_UserWingView.Active = !UserDataStorage.ContentLimitInfo.Value.HasContentHideParams(E_CONTENT_TYPE.WING_SLOTLIMIT);
        m_RecordObj.Active = Device.IsHandheld;

        m_AutoTraitSkill.Show(Configuration.AutoTraitSkill);
        m_manualTargetingCameraFix.Show(Configuration.ManualTargetingCameraFix);
        m_viewOtherUserDamage.Show(Configuration.ViewOtherUserDamage);
        m_viewOtherUserWing.Show(Configuration.ViewOtherUserWing);
        m_viewOtherUserPet.Show(Configuration.ViewOtherUserPet);
        m_useRecommendQuest.Show(Configuration.UseRecommendQuest);
        m_ManualMatchAutoDeny.Show(Configuration.ManualMatchAutoDeny);
        m_SummonRequestAutoDeny.Show(Configuration.SummonRequestAutoDeny);
        m_AutoHolyWarMatch.Show(Configuration.AutoHolyWarMatch);
        m_viewGuildShareMaterialPopup.Show(Configuration.GuildShareMaterialPopup);
        m_MainMenuMinimize.Show(Configuration.MainMenuMinimize);
        // Button 0 stands for true and button 1 for false, here and in the next row. The click
        // handlers must keep the same order, as they turn the index back into the flag.
        m_targetingDistanceButtons.Show(Configuration.TargetingDistance ? 0 : 1);
        m_targetingHUDAutoHidingButtons.Show(Configuration.TargetingAutoHiding ? 0 : 1);

        // Dividing a float such as 0.35 by 0.01 may land slightly beside 35, and rounding brings
        // back the whole percent. Without notifying, the change handler does not run, so the text
        // has to be drawn separately.
        m_autoHPPotionConditionSlider.Set(MathF.Round(Configuration.AutoHPPotionCondition / Percent), notify: false);
        ShowPotionCondition();

        // Only the tick is drawn. A notified switch would call the OnCheck handler and store the
        // value that was just read.
        m_CheckboxInfoNickname.Switch(Configuration.ShowMyInfoNickname, notify: false);
        m_CheckboxInfoClass.Switch(Configuration.ShowMyInfoClass, notify: false);
        m_CheckboxInfoTitle.Switch(Configuration.ShowMyInfoTitle, notify: false);
        m_CheckboxInfoGuild.Switch(Configuration.ShowMyInfoGuild, notify: false);
        m_CheckboxInfoPartyNum.Switch(Configuration.ShowMyInfoPartyNum, notify: false);
        m_CheckboxScreenShotModeUserInfo.Switch(Configuration.ShowUserInfoScreenShotMode, notify: false);
        m_CheckboxScreenShotModeMonsterInfo.Switch(Configuration.ShowMonsterInfoScreenShotMode, notify: false);
        m_CheckboxScreenShotModeNpcInfo.Switch(Configuration.ShowNpcInfoScreenShotMode, notify: false);
        ShowTierIcon();
    }

    /// <summary>
    /// The assignment yields the value assigned, so one expression flips, stores and draws: from
    /// true, false is stored and Off is lit. The other switches work the same way.
    /// </summary>
    public void OnClick_AutoTraitSkill() => m_AutoTraitSkill.Show(Configuration.AutoTraitSkill = !Configuration.AutoTraitSkill);

    public void OnClick_ManualTargetingCameraFix() =>
        m_manualTargetingCameraFix.Show(Configuration.ManualTargetingCameraFix = !Configuration.ManualTargetingCameraFix);

    public void OnClick_ViewOtherUserDamage() =>
        m_viewOtherUserDamage.Show(Configuration.ViewOtherUserDamage = !Configuration.ViewOtherUserDamage);

    public void OnClick_ViewOtherUserWing()
    {
        m_viewOtherUserWing.Show(Configuration.ViewOtherUserWing = !Configuration.ViewOtherUserWing);
        // The pattern "is var" matches null too, so it only names the manager and Exists makes the
        // decision. Characters already present are updated here; without a manager the option is
        // just stored.
        if (CharacterManager.instance is var characters && characters.Exists())
            characters.UpdateWings();
    }

    public void OnClick_ViewOtherUserPet()
    {
        m_viewOtherUserPet.Show(Configuration.ViewOtherUserPet = !Configuration.ViewOtherUserPet);
        // Must come after the flip, since the option is read again here.
        if (CharacterManager.instance is var characters && characters.Exists())
            characters.ShowPets(Configuration.ViewOtherUserPet);
    }

    public void OnClick_UseRecommendQuest() => m_useRecommendQuest.Show(Configuration.UseRecommendQuest = !Configuration.UseRecommendQuest);

    public void OnClick_ManualMatchAutoDeny() =>
        m_ManualMatchAutoDeny.Show(Configuration.ManualMatchAutoDeny = !Configuration.ManualMatchAutoDeny);

    public void OnClick_SummonRequestAutoDeny() =>
        m_SummonRequestAutoDeny.Show(Configuration.SummonRequestAutoDeny = !Configuration.SummonRequestAutoDeny);

    public void OnClick_AutoHolyWarMatch() => m_AutoHolyWarMatch.Show(Configuration.AutoHolyWarMatch = !Configuration.AutoHolyWarMatch);

    public void OnClick_GuildShareMaterialPopup() =>
        m_viewGuildShareMaterialPopup.Show(Configuration.GuildShareMaterialPopup = !Configuration.GuildShareMaterialPopup);

    public void OnClick_MainMenuMinimize()
    {
        m_MainMenuMinimize.Show(Configuration.MainMenuMinimize = !Configuration.MainMenuMinimize);
        // The play buttons may not be open; if they are, they have to be told to follow the new
        // setting.
        if (UIManager.instance.Get<UI_PlayButtonSystem>() is var buttons && buttons.Exists())
            buttons.MainMenuRefresh();
    }

    /// <summary>
    /// Takes the index of the pressed button: 0 stores true, any other stores false. An index
    /// outside the row would light no button.
    /// </summary>
    public void OnClick_TargetingEnemyMethod(int level)
    {
        Configuration.TargetingDistance = level == 0;
        m_targetingDistanceButtons.Show(level);
    }

    /// <summary>
    /// Index 0 lets the guide hide by itself, any other makes it stay.
    /// </summary>
    public void OnClick_TargetingHUDAutoHiding(int level)
    {
        Configuration.TargetingAutoHiding = level == 0;
        m_targetingHUDAutoHidingButtons.Show(level);
    }

    public void OnSlider_AutoHPPotionCondition_Changed()
    {
        // Turns the percent back into a fraction, the reverse of the division in OnAwake.
        Configuration.AutoHPPotionCondition = m_autoHPPotionConditionSlider.Value * Percent;
        ShowPotionCondition();
    }

    /// <summary>
    /// Moves only the slider, by one percent. Storing the value and drawing the text are left to
    /// the slider's change handler, as when it is dragged.
    /// </summary>
    public void OnClick_AutoHPPotionCondition_PlusButton() => m_autoHPPotionConditionSlider.Value++;

    public void OnClick_AutoHPPotionCondition_MinusButton() => m_autoHPPotionConditionSlider.Value--;

    /// <summary>
    /// The checkbox has already changed and hands over its new state, so the value is stored as it
    /// comes and not flipped as with the buttons.
    /// </summary>
    public void OnCheck_ShowMyInfoNickname(bool isOn) => Configuration.ShowMyInfoNickname = isOn;
    public void OnCheck_ShowMyInfoClass(bool isOn) => Configuration.ShowMyInfoClass = isOn;
    public void OnCheck_ShowMyInfoTitle(bool isOn) => Configuration.ShowMyInfoTitle = isOn;
    public void OnCheck_ShowMyInfoGuild(bool isOn) => Configuration.ShowMyInfoGuild = isOn;
    public void OnCheck_ShowMyInfoPartyNum(bool isOn) => Configuration.ShowMyInfoPartyNum = isOn;
    public void OnCheck_ScreenShotModeUserInfo(bool isOn) => Configuration.ShowUserInfoScreenShotMode = isOn;
    public void OnCheck_ScreenShotModeMonsterInfo(bool isOn) => Configuration.ShowMonsterInfoScreenShotMode = isOn;
    public void OnCheck_ScreenShotModeNpcInfo(bool isOn) => Configuration.ShowNpcInfoScreenShotMode = isOn;

    /// <summary>
    /// Takes no state, because a press always means choosing this icon. Both boxes are then drawn
    /// again from Configuration, whatever the press did to the tick.
    /// </summary>
    public void OnCheck_ShowMyInfoColosseumTier() => ChooseTierIcon(E_TIER_ICON_SHOW_TYPE.COLOSSEUM);

    public void OnCheck_ShowMyInfoArenaTier() => ChooseTierIcon(E_TIER_ICON_SHOW_TYPE.ARENA);

    public void OnClick_Record()
    {
        var platform = PlatformZelqo.instance;
        // Only a player who rejected the game service login and is not connected now gets the
        // question. Not rejected, or rejected but connected since, starts recording directly.
        if (!platform.IsGPGSLoginReject() || platform.IsEnableGamePlatform())
        {
            StartRoutine(platform.CO_Record());
            return;
        }

        var box = UI_BMessageBox.ShowOkCancel(TextEnum.MSG_TITLE_NOTICE, TextEnum.ZELQOSTEP_FAILED_RECORD_GPGS_LOGIN);
        // Without a box nothing is recorded. With one, recording starts only on OK.
        if (box.Exists())
            box.OnOK = () => StartRoutine(platform.CO_Record());
    }

    /// <summary>What was chosen for pictures is seen at once while one is taken.</summary>
    protected override void WhenDisabled()
    {
        // Goes on only if the UI manager exists and screenshot mode is on. The page can be
        // disabled when managers are already gone, which is why each is checked before use.
        if (UIManager.instance is var screens && (!screens.Exists() || !screens.ScreenShotMode))
            return;

        if (NPCManager.instance is var people && people.Exists())
            people.ShowNPCNameTag = Configuration.ShowNpcInfoScreenShotMode;
        // Things to harvest have no option of their own: their name tags follow the choice for
        // monsters.
        if (HarvestManager.instance is var harvests && harvests.Exists())
            harvests.ShowNameTag = Configuration.ShowMonsterInfoScreenShotMode;
    }

    /// <summary>The server keeps the choice, and tells everyone around.</summary>
    private void ChooseTierIcon(E_TIER_ICON_SHOW_TYPE type)
    {
        // Comes first, because ShowTierIcon reads the choice back from Configuration. The boxes
        // change at once, without waiting for the server.
        Configuration.UpdateCharacterSelectedTierInfo(type);
        ShowTierIcon();
        PacketFlow.CS_ChangeTierIconShowType(type);
    }

    private void ShowTierIcon()
    {
        // Notifying here would lead back into ChooseTierIcon, which would draw again and send the
        // server another packet.
        m_CheckboxInfoColosseumTier.Switch(Configuration.ShowMyInfoColosseumTier, notify: false);
        m_CheckboxInfoArenaTier.Switch(Configuration.ShowMyInfoArenaTier, notify: false);
    }

    /// <summary>
    /// Reads the slider and not Configuration, so the text shows the percent without converting.
    /// The slider must therefore be set before this is called.
    /// </summary>
    private void ShowPotionCondition() =>
        m_autoHPPotionConditionText.Text = $"{m_autoHPPotionConditionSlider.Value} <size=20>%</size>";
}
