/*
 * Lists the siege reinforcements for the guild's side, attack or defence, and lets a member pay
 * gold and cash towards one. UI_CastleWar_ActiveReinforce builds CastleReinforceData records,
 * UI_CastleReinforceScrollItem shows them, and a click on one that can be raised hands the same
 * record to UI_CastleWar_Reinforce_Popup. There the two amounts share one limit, the experience
 * missing to the highest level, and each change renews the preview until Pay sends them. The popup
 * keeps the record it got in Set, so it reckons from the level and experience of that moment.
 */
using Engine;

/// <summary>The reinforcements that the guild can pay for: those of attackers, of defenders, and of both.</summary>
public sealed class UI_CastleWar_ActiveReinforce : BComponent, ICastleWar_Admin
{
    public UI_ScrollViewTemplate m_ScrollView;

    private static CastleWarInformation CastleWar => UserDataStorage.CastleWarInfo.Value;

    public void StartPage()
    {
        m_ScrollView.SetOnClickSlot((_, data) => OnClickSlotPage(data));
        UpdatePage();
    }

    public void UpdatePage()
    {
        // A guild without an entry counts as having raised nothing, which also makes the rows
        // carry the indicator while preparing is allowed.
        var raised = CastleWar.SiegeActiveInfoDic.GetValueOrDefault(UserDataStorage.GuildInfo.Value.Guild.guildNo, []);
        // A reinforcement that is not in the raised list reaches Of as a default SiegeActiveInfo.
        // Where Of finds no level row it returns null, and OfType drops that reinforcement from
        // the list.
        m_ScrollView.SetData(SiegeActiveDataTable.instance.GetAll().Where(static row => row.IsFor(CastleWar.IsDefenceGuild(false)))
            .Select(row => CastleReinforceData.Of(row.Index, raised.Find(info => info.index == row.Index), raised.Count == 0)).OfType<CastleReinforceData>().ToList());
    }

    protected override void WhenEnabled() => WhileShown.Bind(UserDataStorage.CastleWarInfo, (_, _) => UpdatePage());

    private static void OnClickSlotPage(object? data)
    {
        if (data is CastleReinforceData { ReinforceButtonType: UI_CastleReinforceScrollItem.ReinforceButtonType.Reinforce } row)
            UIManager.instance.GetOrNew<UI_CastleWar_Reinforce_Popup>().Set(row);
    }
}

/// <summary>A reinforcement, and how far the guild has raised it.</summary>
/// <param name="Exp">Within its level, of <paramref name="ExpMax"/>.</param>
/// <param name="AccumExp">Since the first level.</param>
/// <param name="Indicator">The guild has not raised any.</param>
public sealed record CastleReinforceData(
    int Index, int Level, int MaxLevel, long Exp, long ExpMax, long AccumExp, bool Indicator, UI_CastleReinforceScrollItem.ReinforceButtonType ReinforceButtonType)
{
    public SkillPassive? Skill => SkillDataTable.instance.GetSkillPassive(Index);

    /// <summary>Null without rows for its level.</summary>
    public static CastleReinforceData? Of(int index, SiegeActiveInfo raised, bool isFirst)
    {
        var levels = SiegeActiveLevelUpDataTable.instance;
        if (levels.Get(index, raised.level) is not { } level)
            return null;

        // The total at which the current level begins is the ExpAccum of the level before. If
        // level 1 takes 100 and level 2 takes 200, their ExpAccum are 100 and 300; a guild at
        // level 2 with 150 in total stands at 150 - 100 = 50 of 200.
        var (highest, begin) = (levels.GetMaxLevel(index), level.Level > 1 ? levels.Get(index, level.Level - 1)?.ExpAccum ?? 0 : 0);
        var isHighest = level.Level == highest;
        // MayPrepare is tested first, so outside the preparation even a reinforcement at its
        // highest level is UnReinforce, not MaxLevel.
        var button = !UserDataStorage.CastleWarInfo.Value.MayPrepare ? UI_CastleReinforceScrollItem.ReinforceButtonType.UnReinforce
            : isHighest ? UI_CastleReinforceScrollItem.ReinforceButtonType.MaxLevel
            : UI_CastleReinforceScrollItem.ReinforceButtonType.Reinforce;
        // At the highest level both gauge numbers are Exp_up, so the gauge is full whatever the
        // total is.
        return new(index, level.Level, highest, isHighest ? level.Exp_up : raised.accumExp - begin, level.Exp_up, raised.accumExp, isFirst && UserDataStorage.CastleWarInfo.Value.MayPrepare, button);
    }
}

public sealed class UI_CastleReinforceScrollItem : ScrollViewSlot
{
    private int m_Index = -1;

    public Image m_Image;
    public Label m_Title, m_Level, m_Note, m_TextStatus, m_ButtonDisableText;
    public UI_Gauge m_Gauge;
    public SceneObject m_Button, m_ButtonDisable, m_Indicator;

    public enum ReinforceButtonType { Reinforce = 0, UnReinforce = 1, MaxLevel = 2 }

    public void OnClickMore() => UIManager.instance.GetOrNew<UI_CastleWarStrongEffect_Popup>().Set(m_Index);

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is not CastleReinforceData row)
            return;

        // Kept for OnClickMore, which has no row data of its own.
        m_Index = row.Index;
        ItemLooks.SetSprite(m_Image, row.Skill?.Icon);
        (m_Title.Text, m_Note.Text) = (row.Skill?.Name ?? "", row.Skill?.Description ?? "");
        m_Level.Text = $"Lv{row.Level}/{row.MaxLevel}";
        (m_Gauge.MaxValue, m_Gauge.CurValue) = (row.ExpMax, row.Exp);
        m_Gauge.UpdateView();
        // MaxLevel has its own text and the other two types share one; for Reinforce it does not
        // matter, since m_ButtonDisable is off.
        m_ButtonDisableText.Text =
            (row.ReinforceButtonType == ReinforceButtonType.MaxLevel ? TextEnum.UI_CastleReinforceScrollItem_17006065 : TextEnum.UI_CastleReinforceScrollItem_17006064).Text();
        m_Button.Active = row.ReinforceButtonType == ReinforceButtonType.Reinforce;
        m_ButtonDisable.Active = !m_Button.Active;
        m_Indicator.Active = row.Indicator;

        // Before the first payment the guild has nothing of it.
        var effect = SiegeActiveLevelUpDataTable.instance.Get(row.Index, row.Level);
        m_TextStatus.Text = effect is null ? "" : SkillDataTable.instance.GetSkillPassiveLevelData(effect.PassiveSkillLevelIndex)?.Description ?? "";
    }
}

/// <summary>A member pays for a reinforcement with gold and cash, and sees what it will be worth.</summary>
public sealed class UI_CastleWar_Reinforce_Popup : UIPopup, IGuildWindow
{
    private CastleReinforceData? m_CastleReinforceData;

    /// <summary>A chosen amount is being corrected.</summary>
    private bool m_isInit;

    public Image m_Image;
    public Label m_Title, m_Level;
    public UI_Gauge m_Gauge;
    public UI_ScrollViewTemplate m_ScrollView;
    public GuildAmountInput m_Gold, m_Cash;
    public Button m_Pay;

    private static SiegeActiveLevelUpDataTable Levels => SiegeActiveLevelUpDataTable.instance;
    private static AccountInformation Account => UserDataStorage.AccountInfo.Value;
    private static SiegeActiveLevelUpCostData GoldRate => RateOf(SiegeActiveLevelUpCostData.Gold);
    private static SiegeActiveLevelUpCostData CashRate => RateOf(SiegeActiveLevelUpCostData.Cash);

    /// <summary>What is missing to the highest level.</summary>
    private long Missing => m_CastleReinforceData is { } row ? (Levels.Get(row.Index, row.MaxLevel - 1)?.ExpAccum ?? 0) - row.AccumExp : 0;

    public override void OnAwake()
    {
        // Each handler passes the worth of the other amount, so that gold and cash together are
        // held to one limit.
        m_Gold.OnChanged.Add(() => OnChanged(m_Gold, GoldRate, WorthOf(m_Cash.Value, CashRate)));
        m_Cash.OnChanged.Add(() => OnChanged(m_Cash, CashRate, WorthOf(m_Gold.Value, GoldRate)));
    }

    public void Set(CastleReinforceData data)
    {
        m_CastleReinforceData = data;
        ItemLooks.SetSprite(m_Image, data.Skill?.Icon);
        m_Title.Text = data.Skill?.Name ?? "";
        // While this is set, a change raised by SetRange returns at once from OnChanged. Otherwise
        // the first input could be judged against a cash amount left from the reinforcement shown
        // before.
        m_isInit = true;
        SetRange(m_Gold, GoldRate, E_PRICE_TYPE.COIN, 0);
        SetRange(m_Cash, CashRate, E_PRICE_TYPE.CASH, 0);
        m_isInit = false;
        UpdateView();
    }

    public void OnClick()
    {
        if (m_CastleReinforceData is not { } row)
            return;

        // The cash chosen is one sum, but it is paid from two purses: the character's own first,
        // then the account's.
        var (gold, cash, own) = ((int)m_Gold.Value, (int)m_Cash.Value, Account.GetCurrency(CurrencyType.CharacterCash, 0));
        if (cash <= own)
        {
            Pay(row.Index, gold, cash, 0);
            return;
        }

        // The account's cash makes up for what the character lacks, once the player agrees.
        var (title, text, rest) = (TextEnum.Siege_OutGame_Message61.Text(), TextEnum.Siege_OutGame_Message185.Text(), (int)(cash - own));
        // With 500 cash chosen and 300 owned by the character, rest is 200, and OK pays 300 and
        // 200. Gold is named in the question when some was chosen; it is sent either way.
        var box = gold > 0
            ? UI_BMessageBox.ShowThreePay(title, text, own, CurrencyType.CharacterCash, rest, CurrencyType.UserCash, gold, CurrencyType.Gold)
            : UI_BMessageBox.ShowTwoPayCancel(title, text, own, CurrencyType.CharacterCash, rest, CurrencyType.UserCash);
        box.OnOK = () => Pay(row.Index, gold, (int)own, rest);
    }

    public void OnClickHelp() => UI_BMessageBox_Help.Show(TextEnum.RANKING_HELP_TITLE.Text(), TextEnum.Siege_OutGame_Message158.Text(), Align.Left, useSign: true);

    /// <summary>
    /// Without a row one unit of money buys one point of experience, which also keeps the divisions
    /// by Amount and Exp off zero.
    /// </summary>
    private static SiegeActiveLevelUpCostData RateOf(int money) => SiegeActiveLevelUpCostDataTable.instance.Get(money) ?? new() { Amount = 1, Exp = 1 };

    /// <summary>
    /// Divides first, so an unfinished step is worth nothing: at 10 experience per 100, an amount
    /// of 250 gives 2 * 10 = 20.
    /// </summary>
    private static long WorthOf(long amount, SiegeActiveLevelUpCostData rate) => amount / rate.Amount * rate.Exp;

    /// <summary>
    /// The reverse of WorthOf, rounded down so that the price never buys more than the experience
    /// asked for. At 10 per 100, 155 experience gives 15 * 100 = 1500; a negative amount gives 0.
    /// </summary>
    private static int PriceOf(long experience, SiegeActiveLevelUpCostData rate) => (int)(Math.Max(experience, 0) / rate.Exp) * rate.Amount;

    private void Pay(int index, int gold, int cash, int userCash)
    {
        // The popup closes without waiting for an answer; the page behind it follows the war data
        // by itself.
        PacketFlow_Siege.Send_CS_SiegeActiveReinforce(index, gold, cash, userCash);
        Close();
    }

    private void SetRange(GuildAmountInput input, SiegeActiveLevelUpCostData rate, E_PRICE_TYPE currency, int value)
    {
        // Cut to the range of int before the cast, then down to whole steps: 2550 owned in steps
        // of 100 allows 2500.
        var owned = (int)Math.Min(Account.GetCurrency(currency), int.MaxValue) / rate.Amount * rate.Amount;
        // The upper end is the smaller of what the member owns and what the missing experience
        // costs. The other input is not counted here; OnChanged does that.
        input.SetRange(0, Math.Min(PriceOf(Missing, rate), owned), rate.Amount, value);
    }

    /// <summary>Both together go no further than the highest level.</summary>
    private void OnChanged(GuildAmountInput input, SiegeActiveLevelUpCostData rate, long worthOfOther)
    {
        if (m_isInit)
            return;

        // With 150 missing and 60 already covered by the other input, 90 remain, which at 10 per
        // 100 is at most 900. Only the input just changed is pulled back; the other keeps its
        // value.
        var most = PriceOf(Missing - worthOfOther, rate);
        if (input.Value > most)
        {
            m_isInit = true;
            SetRange(input, rate, input == m_Gold ? E_PRICE_TYPE.COIN : E_PRICE_TYPE.CASH, most);
            m_isInit = false;
        }
        UpdateView();
    }

    private void UpdateView()
    {
        // Set before the early return, so the button follows the amounts even when there is no
        // level to preview.
        m_Pay.Interactable = m_Gold.Value + m_Cash.Value > 0;
        if (m_CastleReinforceData is not { } row || Levels.GetNextLevel(row.Index, row.AccumExp + WorthOf(m_Gold.Value, GoldRate) + WorthOf(m_Cash.Value, CashRate)) is not { } next)
            return;

        var experience = row.AccumExp + WorthOf(m_Gold.Value, GoldRate) + WorthOf(m_Cash.Value, CashRate);
        // Reaching the end of the row that GetNextLevel gave means the level after it, shown with
        // a full gauge. If that row is level 2 with ExpAccum 300, a total of 300 shows level 3.
        var isHighest = experience >= next.ExpAccum;
        var level = isHighest ? next.Level + 1 : next.Level;
        m_Level.Text = $"Lv{level}/{row.MaxLevel}";
        (m_Gauge.MaxValue, m_Gauge.CurValue) = (next.Exp_up, isHighest ? next.Exp_up : experience - (next.ExpAccum - next.Exp_up));
        m_Gauge.UpdateView();
        m_ScrollView.SetData(Stats(row.Index, row.Level, level));
    }

    private static List<CastleWarStatusData> Stats(int index, int from, int to)
    {
        if (EffectOf(from) is not { } now || EffectOf(to) is not { } then)
            return [];
        // Zip pairs the entries by position, so both levels must list their stats in the same
        // order. First is the value after paying and Second the value now; stats without a table
        // row are left out.
        return [.. from entry in then.GetStatusDataList().Zip(now.GetStatusDataList())
                   let stat = StatusDataTable.instance.GetItemFromPool(entry.First.Index)
                   where stat is not null
                   select new CastleWarStatusData(stat.Name, CastleWarLooks.Stat(stat, entry.First.Value, entry.Second.Value))];

        SkillPassiveLevelData? EffectOf(int level) => Levels.Get(index, level) is { } row ? SkillDataTable.instance.GetSkillPassiveLevelData(row.PassiveSkillLevelIndex) : null;
    }
}

public sealed record CastleWarStatusData(string Status, string StatusParam);

public sealed class UI_CastleWarStatusScrollItem : ScrollViewSlot
{
    public Label m_Status, m_StatusParam;

    public override void UpdateView(object? data, bool isSelected)
    {
        if (data is CastleWarStatusData row)
            (m_Status.Text, m_StatusParam.Text) = (row.Status, row.StatusParam);
    }
}
