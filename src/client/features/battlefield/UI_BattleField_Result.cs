using Engine;

/// <summary>What the player's time on the battlefield has come to. It leads out, also by itself.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_Result : UIPopup
{
    private const int SecondsToLeave = 15;

    private int m_remainSec;

    public Label m_MapName;
    public Label m_PlayTime;
    public Label m_ScoreRank;
    public Label m_PlayScore;

    /// <summary>Players, assists, deaths, dragons, the place at the dragon, gold boxes, silver boxes and elite monsters.</summary>
    public Label[] m_Figures = [];
    public Label m_textMsg;

    public void UpdateResult(SC_BattleFieldPlayResult result)
    {
        m_MapName.Text = SceneManager.instance.CurrentScene?.SceneName ?? "";
        m_PlayTime.Text = $"{result.playTimeSec / 60}:{result.playTimeSec % 60:00}";
        m_ScoreRank.Text = $"{result.playScoreRank:n0}{TextEnum.UI_BattleField_Result_13010073.Text()}";
        m_PlayScore.Text = $"{result.playScoreAccum:n0}";
        int[] figures =
        [
            result.killCountPlayer, result.assistCount, result.killedCount, result.killCountFieldBoss, result.fieldBossContribRank,
            result.killCountGoldChest, result.killCountSilverChest, result.killCountSubBoss,
        ];
        foreach (var (label, value) in m_Figures.Zip(figures))
            label.Text = $"{value:n0}";

        UIManager.instance.Delete<UI_GameResult_Popup>();
        m_remainSec = SecondsToLeave;
        CancelTimers();
        Every(0, 1, CountDown);
    }

    public void OnClickOut()
    {
        Close();
        BattleFieldManager.instance.ExitBattleField(openBattleFieldPage: false, target: null);
    }

    public override bool OnDownBackButton()
    {
        OnClickOut();
        return true;
    }

    private void CountDown()
    {
        m_textMsg.Text = TextEnum.UI_BattleField_Result_13010054.Text(m_remainSec);
        if (m_remainSec-- <= 0)
            OnClickOut();
    }
}

/// <summary>The dragon is dead: what each realm has done for it, and what the player gets.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_Result_Boss : UIBase
{
    private const int ShownSeconds = 10;

    private int OpenSec;

    /// <summary>The player's realm, then the other.</summary>
    public Image[] m_RealmIcons = [];
    public Label[] m_Results = [];
    public Label[] m_Shares = [];
    public Label m_MyRank;
    public Label m_MostName;
    public Label m_LastName;
    public Label m_Score;
    public UI_ItemSlotHolder m_Reward;
    public SceneObject m_RewardAlarm;
    public Label m_textAlarm;

    /// <summary>Of the Hollin realm, in percent. Nobody's deed is no share.</summary>
    public static int ShareOfHollin(long hollin, long tarsk) => hollin + tarsk == 0 ? 0 : (int)(hollin * 100f / (hollin + tarsk));

    public void UpdateResult(SC_BattleFieldBossResult result)
    {
        var isHollin = SceneDataTable.SelectedRealm == E_REALM.HOLLIN;
        var hollin = ShareOfHollin(result.contribHollin, result.contribTarsk);
        var hasWon = isHollin == result.contribHollin >= result.contribTarsk;
        var (own, other) = isHollin ? (hollin, 100 - hollin) : (100 - hollin, hollin);
        Show(0, isHollin ? E_REALM.HOLLIN : E_REALM.TARSK, hasWon, result.contribHollin + result.contribTarsk == 0 ? 0 : own);
        Show(1, isHollin ? E_REALM.TARSK : E_REALM.HOLLIN, !hasWon, result.contribHollin + result.contribTarsk == 0 ? 0 : other);
        m_MyRank.Text = result.myContribRank == 0 ? "-" : $"{result.myContribRank:n0}{TextEnum.UI_BattleField_Result_13010073.Text()}";
        (m_MostName.Text, m_LastName.Text) = (NameOf(result.mostContribChar), NameOf(result.lastHitChar));
        m_Score.Text = $"+{result.acquiredScore:n0}";

        var reward = result.acquiredReward.amount == 0 ? null : RewardItem.CreateRewardItem(result.acquiredReward, CharacterManager.instance.SelectedCharacterIndex.Value);
        m_RewardAlarm.Active = reward is null;
        m_Reward.Owner.Active = reward is not null;
        if (reward is not null)
            m_Reward.UpdateView(reward);
        OpenSec = ShownSeconds;
        CancelTimers();
        Every(0, 1, CountDown);
    }

    private void CountDown()
    {
        m_textAlarm.Text = $"{OpenSec}{TextEnum.UI_BattleField_Result_13010074.Text()}";
        if (OpenSec-- <= 0)
            Close();
    }

    private static string NameOf(long character) =>
        CharacterManager.instance.GetCharacterObject(character) is var actor && actor.Exists() ? actor.CharacterData.CharacterNick : "-";

    private void Show(int side, E_REALM realm, bool hasWon, int share)
    {
        m_RealmIcons[side].Sprite = TowerLooks.EmblemOf(realm);
        m_Results[side].Text = (hasWon ? TextEnum.UI_BattleField_Result_13010071 : TextEnum.UI_BattleField_Result_13010072).Text();
        m_Shares[side].Text = $"{share}%";
    }
}

/// <summary>The scores of everybody on the battlefield, the player's realm above.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_DetailView : UIPopup
{
    private const float RefreshSeconds = 10;

    public UI_ScrollViewTemplate m_TopScrollView;
    public UI_ScrollViewTemplate m_BottomScrollView;
    public Button m_Refresh;

    public sealed record ItemData(CharacterObjectData Character, int Rank, BattleFieldScoreBoardEntry PlayerResult);

    /// <param name="resultArr">The best first.</param>
    public void SetData(BattleFieldScoreBoardEntry[] resultArr)
    {
        List<ItemData> own = [], others = [];
        foreach (var entry in resultArr)
        {
            var actor = CharacterManager.instance.GetCharacterObject(entry.charNo);
            if (!actor.Exists())
                continue;
            var list = actor.Realm == SceneDataTable.SelectedRealm ? own : others;
            list.Add(new(actor.CharacterData, RankAfter(list, entry), entry));
        }
        m_TopScrollView.SetData(own);
        m_BottomScrollView.SetData(others);
    }

    /// <summary>Equals share a place, and the next one has his own: 1, 1, 3.</summary>
    public static int RankAfter(List<ItemData> list, BattleFieldScoreBoardEntry entry) =>
        list.Count > 0 && list[^1].PlayerResult.playScoreAccum == entry.playScoreAccum ? list[^1].Rank : list.Count + 1;

    public void OnClick_Refresh()
    {
        m_Refresh.Interactable = false;
        After(RefreshSeconds, () => m_Refresh.Interactable = true);
        PacketFlow_BattleField.Send_CS_BattleFieldScoreBoard();
    }
}

public sealed class UI_BattleField_DetailView_Item : ScrollViewSlot
{
    public SceneObject m_IsMe;
    public Label m_RankText;
    public Image m_JobIconImage;
    public Label m_NameText;
    public Label m_KillCountText;
    public Label m_ScoreText;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not UI_BattleField_DetailView.ItemData { Character: var character, PlayerResult: var result } item)
            return;
        m_IsMe.Active = result.charNo == CharacterManager.instance.SelectedCharacterNumber.Value;
        m_RankText.Text = $"{item.Rank}";
        m_JobIconImage.Sprite = UtilCode.GetIconByCharacterClassEmblem(character.CharacterTableIndex);
        m_NameText.Text = $"Lv{character.Level} {character.CharacterNick}";
        (m_KillCountText.Text, m_ScoreText.Text) = ($"{result.killCount:n0}", $"{result.playScoreAccum:n0}");
    }
}
