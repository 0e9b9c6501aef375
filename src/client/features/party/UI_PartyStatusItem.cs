/*
 * Shows one living actor in a targeting list and keeps its health and distance current. A public
 * SetData picks picture and name for a character or a monster, and the private one draws the whole
 * row at once. From then on EachFrame refreshes only the gauge and the distance, at intervals. All
 * of this hangs on LivingObject: the refreshes skip an actor that no longer exists, and Hide lets
 * go of it. A click is passed up to the TargetingGuideBase above the row.
 */
using System.Numerics;
using Engine;

/// <summary>A row with an actor's picture, name, health and distance, as the targeting guides list them.</summary>
[PlainTemplate(false)]
public partial class UI_PartyStatusItem : UIBase
{
    private const int NameLength = 6;

    private float m_UpdateIntervalCurrent;
    /// <summary>
    /// The whole metres last written, kept so that the text is rebuilt only when they change.
    /// </summary>
    private int m_Distance;

    public Label m_name;
    public Image m_image;
    public UI_Gauge m_hpGauge;
    public Label m_TextDistance;
    public SceneObject m_EffectTargeting;
    public float m_UpdateInterval = 0.1f;

    public LivingObject? LivingObject { get; private set; }
    public CharacterObject? Character => LivingObject as CharacterObject;
    public SceneObject EffectTargeting => m_EffectTargeting;

    /// <summary>
    /// A character without a record gets the picture name "_Targeting", since a null joins as empty
    /// text.
    /// </summary>
    public void SetData(CharacterObject character) =>
        SetData(character, character.CharacterData.Record?.IconClassEmblem + "_Targeting", character.CharacterData.CharacterNick);

    public void SetData(MonsterObject monster) => SetData(monster, monster.MonsterData.Record.IconName, monster.Name);

    public void SetActiveEffectTargeting(bool active) => m_EffectTargeting.Active = active;

    /// <summary>The row of the chosen target lets that target go.</summary>
    public void Hide()
    {
        LivingObject = null;
        SetActiveObject(false);
        // Must be asked before the effect is switched off below, as the effect is what marks this
        // row as the chosen target.
        if (m_EffectTargeting.Active)
            PlayerSide.ClearManualTargets();
        SetActiveEffectTargeting(false);
    }

    public void OnClick_PartyStatusItemForTargetUI()
    {
        if (Owner.GetAbove<TargetingGuideBase>() is var guide && guide.Exists())
            guide.OnClick_PartyStatusItem(this);
    }

    protected override void EachFrame()
    {
        m_UpdateIntervalCurrent += Clock.Delta;
        if (m_UpdateIntervalCurrent < m_UpdateInterval)
            return;

        // Subtracts instead of resetting, so the excess counts towards the next refresh: 0.13 at
        // an interval of 0.1 leaves 0.03.
        m_UpdateIntervalCurrent -= m_UpdateInterval;
        SetGauge();
        SetDistance(force: false);
    }

    private void SetData(LivingObject actor, string picture, string name)
    {
        LivingObject = actor;
        m_image.Sprite = GameResourceManager.instance.GetSpriteFromPool(picture);
        m_name.Text = UtilCode.Truncate(name, NameLength);
        SetGauge();
        // Forced, because a new actor at the same distance as the last, or one under a metre away
        // when the field is still 0, would otherwise leave the old text.
        SetDistance(force: true);
    }

    private void SetGauge()
    {
        if (LivingObject.Exists() && LivingObject.LivingData is { } data)
            m_hpGauge.Initialize(data.Health.Value, data.MaxHealth.Value);
    }

    private void SetDistance(bool force)
    {
        if (!LivingObject.Exists() || PlayerSide.Player is var player && !player.Exists())
            return;

        // The cast cuts the fraction off: 7.9 reads 7m.
        var distance = (int)Vector3.Distance(player.Owner.Position, LivingObject.Owner.Position);
        if (force || distance != m_Distance)
            m_TextDistance.Text = ShortTexts.Of($"{m_Distance = distance}m");
    }
}
