/*
 * Presents two results: the player's whole battlefield, and the death of the dragon. Both work
 * alike: the update method fills the labels, sets the seconds and starts a timer, whose tick
 * writes the time left and acts at zero. The first then leaves the battlefield through OnClickOut,
 * the same way as the button and the back key; the second merely closes.
 */
using Engine;

/// <summary>What the player's time on the battlefield has come to. It leads out, also by itself.</summary>
[PlainTemplate(false)]
public sealed class UI_BattleField_Result : UIPopup, IHasDeadline, INotice
{
    private const int SecondsToLeave = 15;

    private int m_remainSec;

    public Label m_MapName;
    public Label m_PlayTime;
    public Label m_ScoreRank;
    public Label m_PlayScore;

    /// <summary>Players, assists, deaths, dragons, the place at the dragon, gold boxes, silver boxes and elite monsters.</summary>
    public Label[] m_Figures = [];
    public RewardPanel m_Prizes;
    public Label m_textMsg;

    public void UpdateResult(SC_BattleFieldPlayResult result, IEnumerable<Reward> prizes)
    {
        m_MapName.Text = SceneManager.instance.CurrentScene?.SceneName ?? "";
        // Minutes are not padded, seconds are: 754 seconds give 12:34 and 65 give 1:05.
        m_PlayTime.Text = $"{result.playTimeSec / 60}:{result.playTimeSec % 60:00}";
        m_ScoreRank.Text = $"{result.playScoreRank:n0}<size=18>{TextEnum.UI_BattleField_Result_13010073.Text()}</size>";
        m_PlayScore.Text = $"{result.playScoreAccum:n0}";
        // Matched to m_Figures by position, so both orders must change together. A dragon rank of
        // 0 becomes null and is written as a dash, since it is no place; the other figures may
        // well be 0.
        int?[] figures =
        [
            result.killCountPlayer, result.assistCount, result.killedCount, result.killCountFieldBoss, result.fieldBossContribRank == 0 ? null : result.fieldBossContribRank,
            result.killCountGoldChest, result.killCountSilverChest, result.killCountSubBoss,
        ];
        foreach (var (label, value) in m_Figures.Zip(figures))
            label.Text = value is null ? "-" : $"{value:n0}";

        var won = new RewardResultData();
        foreach (var prize in prizes)
            won.Add(RewardItem.CreateRewardItem(prize, CharacterManager.instance.SelectedCharacterIndex.Value));
        // The whole panel disappears if nothing was won.
        m_Prizes.Owner.Active = won.GetTotalCount() > 0;
        m_Prizes.SetDataSource(won);
        m_Prizes.UpdateView();

        UIManager.instance.Delete<UI_GameResult_Popup>();
        m_remainSec = SecondsToLeave;
        // A second result would otherwise leave the old timer running, and the seconds would drop
        // twice as fast.
        CancelTimers();
        Every(0, 1, CountDown);
    }

    /// <summary>
    /// Closing and leaving are handed over as a callback, so they wait until CancelMatchingFirst
    /// runs it.
    /// </summary>
    public void OnClickOut() => SceneManager.CancelMatchingFirst(() =>
    {
        Close();
        BattleFieldManager.instance.ExitBattleField(openBattleFieldPage: false, target: null);
    });

    /// <summary>
    /// Back must do more than close the popup: it has to leave the battlefield too.
    /// </summary>
    public override bool OnDownBackButton()
    {
        OnClickOut();
        return true;
    }

    /// <summary>Who has followed a call to the next contest waits for it here.</summary>
    private void CountDown()
    {
        // The seconds stand still while the party is being matched and go on from the same number
        // if that ends.
        if (PartyMatchingManager.instance.IsPartyMatching)
        {
            m_textMsg.Text = TextEnum.Party_Wait_AutoMaching.Text();
            return;
        }
        m_textMsg.Text = TextEnum.UI_BattleField_Result_13010054.Text(m_remainSec);
        // Compared before it is lowered: the text runs from 15 down to 0, and the tick that shows
        // 0 leads out.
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

    /// <summary>The class of who did most, and of who struck last.</summary>
    public Image[] m_Emblems = [];

    /// <summary>Behind each realm's share.</summary>
    public Image[] m_Backgrounds = [];
    public Color m_TarskColor = Color.White, m_HollinColor = Color.White;
    public Label m_Score;
    public UI_ItemSlotHolder m_Reward;
    public SceneObject m_RewardAlarm;
    public Label m_textAlarm;

    /// <summary>Of the Hollin realm, in percent. Nobody's deed is no share.</summary>
    public static int ShareOfHollin(long hollin, long tarsk) => hollin + tarsk == 0 ? 0 : (int)(hollin * 100f / (hollin + tarsk));

    public void UpdateResult(SC_BattleFieldBossResult result)
    {
        var isHollin = SceneDataTable.SelectedRealm == E_REALM.HOLLIN;
        // Cut to whole percent, and the other realm gets the rest, so both add up to 100: 300
        // against 100 gives 75 and 25, 1 against 2 gives 33 and 67.
        var hollin = ShareOfHollin(result.contribHollin, result.contribTarsk);
        // The comparison of the deeds binds first: Hollin wins with at least as much as Tarsk, so
        // a tie is Hollin's. For a Tarsk player with 100 against 300, false equals false, and he
        // has won.
        var hasWon = isHollin == result.contribHollin >= result.contribTarsk;
        var (own, other) = isHollin ? (hollin, 100 - hollin) : (100 - hollin, hollin);
        // Without any deeds both shares must be set to 0 here, as the remainder would otherwise
        // show 100% for one realm.
        Show(0, isHollin ? E_REALM.HOLLIN : E_REALM.TARSK, hasWon, result.contribHollin + result.contribTarsk == 0 ? 0 : own);
        Show(1, isHollin ? E_REALM.TARSK : E_REALM.HOLLIN, !hasWon, result.contribHollin + result.contribTarsk == 0 ? 0 : other);
        m_MyRank.Text = result.myContribRank == 0 ? "-" : $"{result.myContribRank:n0}{TextEnum.UI_BattleField_Result_13010073.Text()}";
        ShowFighter(0, m_MostName, result.mostContribChar);
        ShowFighter(1, m_LastName, result.lastHitChar);
        m_Score.Text = $"+{result.acquiredScore:n0}";

        // An amount of 0 means no reward; the slot then gives way to the notice.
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
        // Shows 10 down to 0 and closes on the tick that shows 0.
        if (OpenSec-- <= 0)
            Close();
    }

    private void ShowFighter(int place, Label name, long character)
    {
        var actor = CharacterManager.instance.GetCharacterObject(character);
        // The emblem is switched off if the character cannot be found, so that no earlier one
        // remains; the name becomes a dash.
        m_Emblems[place].Enabled = actor.Exists();
        if (actor.Exists())
            m_Emblems[place].Sprite = UI_PartyUserRow.GetEmblem(actor.CharacterData.CharacterTableIndex, "_InGame");
        // The server's name is put before the character's when servers of a domain group play
        // together.
        var server = DomainManager.instance.IsPlayDomainGroupMatching ? $"[{DomainManager.instance.GetServerNameByCharacterNumber(character)}] " : "";
        name.Text = actor.Exists() ? server + actor.CharacterData.CharacterNick : "-";
    }

    private void Show(int side, E_REALM realm, bool hasWon, int share)
    {
        m_RealmIcons[side].Sprite = TowerLooks.EmblemOf(realm);
        // Coloured by realm, not by side: side 0 is the player's own realm and may be either of
        // them.
        m_Backgrounds[side].Color = realm == E_REALM.TARSK ? m_TarskColor : m_HollinColor;
        m_Results[side].Text = (hasWon ? TextEnum.UI_BattleField_Result_13010071 : TextEnum.UI_BattleField_Result_13010072).Text();
        m_Shares[side].Text = $"{share}%";
    }
}
