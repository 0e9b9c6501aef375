/*
 * Binds a row to one living actor and keeps its health and distance current by polling. The
 * SetData overloads and ShowMember end in Show, which stores the actor and draws it at once;
 * EachFrame then repeats the reading whenever m_UpdateInterval has passed. m_UIType decides which
 * click handler is attached and whether the party state is refreshed too. Hide unbinds the actor,
 * after which the polling methods find nothing to read.
 */
using System.Numerics;
using Engine;

/// <summary>A row with an actor's picture, name, health and distance, in a targeting guide or in the squad list.</summary>
[PlainTemplate(false)]
public sealed partial class UI_PartyStatusItem : UIBase
{
    public enum UI_Type
    {
        PartyUI = 0,
        TargetUI = 1,
    }

    public UI_Type m_UIType;
    public Label m_name;
    public Image m_image;
    public UI_Gauge m_hpGauge;
    public Label m_TextDistance;
    public Button m_PlayerStatus;
    [Optional] public SceneObject? m_nameArea;
    [Optional] public SceneObject? m_EffectTargeting;
    [Optional] public SceneObject? m_TargetingInfo;
    [Optional] public Label? m_TargetingInfoText;
    public float m_UpdateInterval = 0.1f;

    private float m_UpdateIntervalCurrent;
    /// <summary>
    /// The distance last written to the label. UpdatePartyUI also reads it to choose the distance
    /// color.
    /// </summary>
    private int m_Distance;

    public LivingObject? LivingObject { get; private set; }
    public CharacterObject? Character => LivingObject as CharacterObject;
    public SceneObject? EffectTargeting => m_EffectTargeting;
    public bool IsTargeted => m_EffectTargeting.Exists() && m_EffectTargeting.Active;
    public SceneObject? NameArea => m_nameArea;
    public Button ButtonPlayerStatus => m_PlayerStatus;

    /// <summary>
    /// The handler is chosen once, on awake, so a later change of m_UIType does not change what a
    /// click does.
    /// </summary>
    public override void OnAwake() => m_PlayerStatus.OnClick.Add(m_UIType == UI_Type.TargetUI ? OnClick_PartyStatusItemForTargetUI : OnClickForPartyUI);

    public void SetData(CharacterObject character) => Show(
        character, UI_PartyUserRow.GetEmblem(character.CharacterData.CharacterTableIndex, "_Targeting"), character.CharacterData.CharacterNick);

    public void SetData(MonsterObject monster) =>
        Show(monster, GameResourceManager.instance.GetSpriteFromPool(monster.MonsterData.Record.IconName), monster.Name);

    public void SetActiveEffectTargeting(bool active) => m_EffectTargeting.ShowIf(active);

    /// <summary>The row of the chosen target lets that target go.</summary>
    public void Hide()
    {
        (LivingObject, CurPartyMember, CurPartyBot) = (null, null, null);
        SetActiveObject(false);
        // Has to be asked before the ring is switched off below, because IsTargeted reads the
        // ring's own Active flag.
        if (IsTargeted)
            PlayerSide.ClearManualTargets();
        SetActiveEffectTargeting(false);
    }

    public void OnClick_PartyStatusItemForTargetUI()
    {
        // The var pattern matches null as well and just names the result; Exists is the real test.
        if (Owner.GetAbove<TargetingGuideBase>() is var guide && guide.Exists())
            guide.OnClick_PartyStatusItem(this);
    }

    public void InitGauge() => m_hpGauge.Initialize(1, 1);

    public void SetGauge()
    {
        if (LivingObject.Exists() && LivingObject.LivingData is { } data)
            m_hpGauge.Initialize(data.Health.Value, data.MaxHealth.Value);
    }

    public void SetDistance(bool forceUpdate)
    {
        // Without a target or a player there is nothing to measure, and the label keeps its text.
        if (!LivingObject.Exists() || PlayerSide.Actor is var player && !player.Exists())
            return;

        // The cast cuts the fraction off, so 9.9 shows as "9m" and counts as 9 for the close
        // color.
        var distance = (int)Vector3.Distance(player.Owner.Position, LivingObject.Owner.Position);
        // m_Distance is assigned inside the text, so it changes together with the label; an
        // unchanged distance builds no new text.
        if (forceUpdate || distance != m_Distance)
            m_TextDistance.Text = ShortTexts.Of($"{m_Distance = distance}m");
    }

    protected override void EachFrame()
    {
        m_UpdateIntervalCurrent += Clock.Delta;
        if (m_UpdateIntervalCurrent < m_UpdateInterval)
            return;

        // Subtracting keeps the remainder: 0.13 against an interval of 0.1 leaves 0.03 for the
        // next round, so the average pace holds. A long frame still gives one pass, and the rest
        // is caught up in the following frames.
        m_UpdateIntervalCurrent -= m_UpdateInterval;
        SetGauge();

        // A member who was reconnecting has no distance shown.
        SetDistance(forceUpdate: m_TextDistance.Text.Length == 0);
        // Runs after SetDistance because it colors by the new m_Distance and may blank the text
        // just written.
        if (m_UIType == UI_Type.PartyUI)
            UpdatePartyUI();
        if (m_TargetingInfo.Exists())
            UpdateTargetingCount();
    }

    private void Show(LivingObject actor, Sprite? picture, string name)
    {
        (LivingObject, m_image.Sprite, m_name.Text) = (actor, picture, name);
        SetGauge();
        // Forced, because the new actor may stand at the very distance stored for the last one.
        SetDistance(forceUpdate: true);
    }

    /// <summary>In the colosseum: how many opponents have the character as their target.</summary>
    private void UpdateTargetingCount()
    {
        var count = 0;
        if (Character.Exists() && SceneManager.instance.IsArenaColosseumScene())
        {
            foreach (var entry in ColosseumManager.instance.ArenaColosseumModeController.TargetingCount ?? [])
            {
                // Once a matching entry has given a count other than zero, later entries are
                // passed over.
                if (count == 0 && entry.actorId == Character.ActorID)
                    count = entry.count;
            }
        }

        // Zero covers a row without a character, another kind of scene and an actor missing from
        // the list; all of them hide the info.
        m_TargetingInfo.ShowIf(count != 0);
        if (count != 0 && m_TargetingInfoText.Exists())
            UtilCode.SetValue(m_TargetingInfoText, count);
    }
}
