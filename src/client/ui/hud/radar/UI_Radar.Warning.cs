/*
 * Colours the ring and plays an effect when the safety of the place changes. UpdateImageWarning
 * must run after UpdateMarker, since it takes the field boss's distance from the fresh marker
 * list. A near boss claims the ring and the area is not looked at meanwhile. m_preArea then stays
 * as it was, so a change of state in that time is noticed once the boss is out of range.
 */
using Engine;

namespace Brask.UI;

// The ring that tells how dangerous the place is.
public sealed partial class UI_Radar
{
    public const float FIELD_BOSS_WARNING_DISTANCE = 50;

    private const float CalmAlpha = 0.3f;

    private Area? m_preArea;

    public Image m_warningImage;
    [KeyedBy(typeof(AreaEffectTypes))] public UIEffectLoader[] m_areaEffect = new UIEffectLoader[2];

    public enum AreaEffectTypes
    {
        ToBattleArea = 0,
        ToSafetyArea = 1,
    }

    private static float GetAlphaHigFrequancy() => Pulse(8);

    private static float GetAlphaLowFrequancy() => Pulse(4);

    /// <summary>
    /// Swings between 0.2 and 0.6 around 0.4. At speed 8 a beat lasts 2π / 8, about 0.79 on the
    /// clock, and at speed 4 twice as long.
    /// </summary>
    private static float Pulse(float speed) => MathF.Cos(Clock.Time * speed) * 0.2f + 0.4f;

    private void UpdateImageWarning()
    {
        if (!UpdateFieldBossWarning())
            UpdateAreaWarning();
    }

    private bool UpdateFieldBossWarning()
    {
        // An empty list does not match, so without a living boss the area decides. A distance of
        // exactly 50 still warns.
        if (m_Markers[(int)MarkerType.FieldBoss] is not [{ Distance: <= FIELD_BOSS_WARNING_DISTANCE }, ..])
            return false;

        m_warningImage.Color = new(1, 0, 0, GetAlphaHigFrequancy());
        return true;
    }

    private void UpdateAreaWarning()
    {
        if (!m_Player.Exists())
            return;

        var area = AreaManager.instance.GetArea(m_Player.AreaID);
        var state = Area.GetAreaState(area);
        var isEnemy = RealmDataTable.instance.GetRelation(Area.GetRealm(area), m_Player.Realm) == RealmRelations.Enemy;
        // Sanctuaries of the enemy beat fast, battle areas and the enemy's caution areas slowly.
        // Anything else keeps a steady 0.3.
        var alpha = (state, isEnemy) switch
        {
            (AreaStateTypes.Battle, _) or (AreaStateTypes.Caution, true) => GetAlphaLowFrequancy(),
            (AreaStateTypes.Sanctuary, true) => GetAlphaHigFrequancy(),
            _ => CalmAlpha,
        };
        m_warningImage.Color = AreaManager.instance.AreaNaming.GetColor(area, m_Player).WithAlpha(alpha);

        // Compares states and not areas, so walking from one battle area into another plays
        // nothing.
        if (state != Area.GetAreaState(m_preArea))
            PlayAreaEffect(state, isEnemy);
        m_preArea = area;
    }

    private void PlayAreaEffect(AreaStateTypes state, bool isEnemy)
    {
        // Entering a sanctuary, or a caution area of the enemy, plays neither effect.
        if (state == AreaStateTypes.Battle)
            m_areaEffect[(int)AreaEffectTypes.ToBattleArea].Play();
        else if (state == AreaStateTypes.Safety || state == AreaStateTypes.Caution && !isEnemy)
            m_areaEffect[(int)AreaEffectTypes.ToSafetyArea].Play();
    }
}
