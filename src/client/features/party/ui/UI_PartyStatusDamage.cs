/*
 * Keeps a running damage tally per tracked character and shows it as ranked rows. A created
 * character passes through AddCharacter, which makes its row and ties OnAttack to its damage
 * controller. Each hit then goes to the rows through Count and the rows are sorted again. A hit
 * raises the total of each row but the accumulated damage of just the attacker's row, so a row can
 * work out its share by itself.
 */
using Engine;

/// <summary>The damage meter: each tracked character's share, ranked, and the player's own row below. It tracks only the player.</summary>
[PlainTemplate(false)]
public sealed class UI_PartyStatusDamage : UIBase
{
    private const int ShownRanks = 3;

    public SceneObject m_partyStatusGrid;
    public UI_PartyStatusDamageItem m_partyStatusItemPrefab;

    private readonly Dictionary<LivingObject, UI_PartyStatusDamageItem> m_partyDamageDict = [];
    private readonly List<UI_PartyStatusDamageItem> m_partyDamageItems = [];
    private UI_PartyStatusDamageItem? m_playerDamageItem;

    public float TotalDamage => m_playerDamageItem.Exists() ? m_playerDamageItem.TotalDamage : 0;
    public float PlayerAccumulatedDamage => m_playerDamageItem.Exists() ? m_playerDamageItem.AccumulatedDamage : 0;

    public override void OnAwake() => WhileAlive.Add(CharacterManager.instance.OnCharacterCreated, AddCharacter);

    public void AddCharacter(CharacterObject character)
    {
        if (m_partyDamageDict.ContainsKey(character) || !character.IsPlayer())
            return;

        var damage = character.Controllers.DamageController;
        // Subscription and removal are handed over as a pair, so the handler goes when this
        // object's lifetime ends. The ContainsKey test above keeps a character from being
        // subscribed twice, which would count each hit double.
        WhileAlive.Add(() => damage.OnAttackEvent += OnAttack, () => damage.OnAttackEvent -= OnAttack);
        // A new row starts with a total of zero, so hits from before it was made are missing from
        // its share.
        m_partyDamageItems.Add(m_partyDamageDict[character] = MakeRow(character));
        // This second row stays out of m_partyDamageItems, so it is neither ranked nor hidden by
        // ShownRanks.
        if (!m_playerDamageItem.Exists())
            m_playerDamageItem = MakeRow(character);
        SortingItems();
    }

    public void OnAttack(LivingObject attacker, LivingObject target, float damage)
    {
        // An attacker without a row gives null here, and the hit then raises the totals alone.
        var own = m_partyDamageDict.GetValueOrDefault(attacker);
        foreach (var row in m_partyDamageItems)
            row.Count(damage, isOwn: row == own);
        if (m_playerDamageItem.Exists())
            m_playerDamageItem.Count(damage, isOwn: attacker == PlayerSide.Player);
        SortingItems();
    }

    private UI_PartyStatusDamageItem MakeRow(CharacterObject character)
    {
        var row = m_partyStatusItemPrefab.Owner.Copy(m_partyStatusGrid).Get<UI_PartyStatusDamageItem>()!;
        row.SetActiveObject(true);
        row.SetData(character);
        return row;
    }

    private void SortingItems()
    {
        // Comparing other with one gives descending order. The sort is not stable, so rows with
        // equal damage may swap places.
        m_partyDamageItems.Sort(static (one, other) => other.AccumulatedDamage.CompareTo(one.AccumulatedDamage));
        for (var place = 0; place < m_partyDamageItems.Count; place++)
        {
            var row = m_partyDamageItems[place];
            // Moving each row to the end in rank order leaves the siblings in that same order; the
            // player's own row is moved after the loop to stay below them.
            row.Owner.MoveLast();
            row.UpdateRankText(place + 1);
            // Places 0, 1 and 2 are shown as ranks 1 to 3, and the rows after them are hidden but
            // go on counting.
            row.SetActiveObject(place < ShownRanks);
        }
        if (m_playerDamageItem.Exists())
            m_playerDamageItem.Owner.MoveLast();
    }
}

/// <summary>One character's damage, and its share of all that was dealt.</summary>
[PlainTemplate(false)]
public sealed class UI_PartyStatusDamageItem : UIBase
{
    private const string DAMAGE_STRING = "{0}({1:00}%)";

    public Label m_rank;
    public Label m_name;
    public UI_Gauge m_myGauge;
    public UI_Gauge m_otherGauge;
    public Label m_gaugeText;

    private UI_Gauge? m_selectedGauege;

    public float AccumulatedDamage { get; set; }
    public float TotalDamage { get; set; }

    public void SetData(CharacterObject character)
    {
        var isPlayer = character.CharacterData.IsPlayerCharacter;
        // The account's realm nickname is preferred for the player; a missing realm or nickname
        // falls back to the character's own.
        m_name.Text = (isPlayer ? UserDataStorage.AccountInfo.Value.SelectedRealm?.NickName : null) ?? character.CharacterData.CharacterNick;
        m_myGauge.ShowIf(isPlayer);
        m_otherGauge.ShowIf(!isPlayer);
        m_selectedGauege = isPlayer ? m_myGauge : m_otherGauge;
        UpdateGauge();
    }

    public void Count(float damage, bool isOwn)
    {
        AccumulatedDamage += isOwn ? damage : 0;
        TotalDamage += damage;
        UpdateGauge();
    }

    public void UpdateGauge()
    {
        if (!m_selectedGauege.Exists())
            return;

        m_selectedGauege.Initialize(AccumulatedDamage, TotalDamage);
        // With 250 of 1000 this gives "250(25%)", and a share of 5 is padded to "05%". A total of
        // zero is caught, as 0 / 0 would print NaN.
        m_gaugeText.Text = string.Format(
            System.Globalization.CultureInfo.InvariantCulture, DAMAGE_STRING, AccumulatedDamage, TotalDamage > 0 ? AccumulatedDamage / TotalDamage * 100 : 0);
    }

    public void UpdateRankText(int rank) => UtilCode.SetValue(m_rank, rank);
}
