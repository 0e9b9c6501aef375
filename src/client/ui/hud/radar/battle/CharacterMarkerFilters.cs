/*
 * Picks the other characters that the battle radar shows and the icon for each. FilterObject in
 * the base class does the common work: it asks the subclass through Takes, adds the character's
 * place with a sprite, and returns true if it took him. Subclasses supply icon names, a MarkerType
 * and the test. Squad and friend filters ask for membership or relation, while enemy filters go
 * through IsEnemy, which the siege filters replace with tests on guild and side.
 */
using Engine;

namespace Brask.UI.BattleRadar;

/// <summary>Takes other players of some kind, with one icon for the living and one for the dead.</summary>
public abstract class CharacterMarkerFilter(string normalIcon, string dieIcon) : MarkerFilter
{
    /// <summary>
    /// Looked up once when the filter is built, so FilterObject only has to choose between two
    /// ready sprites.
    /// </summary>
    private readonly Sprite? m_NormalIconSprite = FindSprite(normalIcon);
    private readonly Sprite? m_DieIconSprite = FindSprite(dieIcon);

    public override FilterTypes FilterType => FilterTypes.NetPlayer;

    public override bool FilterObject(CharacterObject player, BObject checkObject)
    {
        // Objects that are not characters are refused before Takes is asked, so subclasses can
        // rely on the type.
        if (checkObject is not CharacterObject character || !Takes(player, character))
            return false;

        Add(character.Owner.Position, character.IsDie() ? m_DieIconSprite : m_NormalIconSprite);
        return true;
    }

    protected abstract bool Takes(CharacterObject player, CharacterObject character);
}

/// <summary>
/// Looks at the squad alone. A squad member may pass FriendMarkerFilter as well, since that filter
/// does not exclude him.
/// </summary>
public sealed class SquadMarkerFilter() : CharacterMarkerFilter("Icon_UserPlace_Party", "Icon_UserPlace_PartyDie")
{
    public override MarkerTypes MarkerType => MarkerTypes.Squad;

    protected override bool Takes(CharacterObject player, CharacterObject character) =>
        PartyManager.instance.IsPlayerSquadMember(character);
}

public class FriendMarkerFilter() : CharacterMarkerFilter("Icon_UserPlace_1Member" + Suffix, "Icon_UserPlace_1MemberDie" + Suffix)
{
    public override MarkerTypes MarkerType => MarkerTypes.Friend;

    /// <summary>
    /// Static because it is used in the arguments to the base constructor, where no instance member
    /// may be read. The scene is therefore asked when the filter is built; in a siege war the
    /// living get "Icon_UserPlace_1Member_2".
    /// </summary>
    private static string Suffix => SceneManager.instance.IsSiegeWarScene() ? "_2" : "";

    protected override bool Takes(CharacterObject player, CharacterObject character) =>
        player.Controllers.BattleStateController.IsFriendRelationWith(character);
}

/// <summary>
/// The suffix goes behind both names: "_2" gives "Icon_UserPlace_1Enemy_2" for the living and
/// "Icon_UserPlace_1EnemyDie_2" for the dead.
/// </summary>
public class EnemyMarkerFilter(string iconSuffix = "")
    : CharacterMarkerFilter("Icon_UserPlace_1Enemy" + iconSuffix, "Icon_UserPlace_1EnemyDie" + iconSuffix)
{
    public override MarkerTypes MarkerType => MarkerTypes.Enemy;

    /// <summary>
    /// Read on each call, so the siege filters follow a change of side without being built anew.
    /// </summary>
    protected static bool IsPlayerDefending => SiegeManager.instance.MySiegePlayPartyType == SiegePlayParty.DEFENSE;

    /// <summary>
    /// Defence belongs to one guild, found at the DEFENSE place of the statuses; a character
    /// defends if his guild number matches.
    /// </summary>
    protected static bool IsDefender(CharacterObject character) =>
        SiegeManager.instance.GuildStatuses.ElementAtOrDefault((int)SiegePlayParty.DEFENSE).guildNo == character.GuildNumber;

    /// <summary>
    /// Characters on board a controllable object are left out. Subclasses override IsEnemy and not
    /// this method, so the rule holds for them too.
    /// </summary>
    protected override bool Takes(CharacterObject player, CharacterObject character) =>
        !character.CompareAIState(AIStateTypes.ControllableObjectBoarding) && IsEnemy(player, character);

    protected virtual bool IsEnemy(CharacterObject player, CharacterObject checkObject) =>
        !player.Controllers.BattleStateController.IsFriendRelationWith(checkObject);
}

/// <summary>
/// Differs from its base only in MarkerType, which lets guild wars tell its markers apart; test and
/// icons are inherited.
/// </summary>
public sealed class GuildWarFriendMarkerFilter : FriendMarkerFilter
{
    public override MarkerTypes MarkerType => MarkerTypes.GuildWarFriend;
}

public sealed class GuildWarEnemyMarkerFilter : EnemyMarkerFilter
{
    public override MarkerTypes MarkerType => MarkerTypes.GuildWarEnemy;
}

public sealed class SiegeFriendMarkerFilter : FriendMarkerFilter
{
    public override MarkerTypes MarkerType => MarkerTypes.SiegeFriend;
}

/// <summary>The other side of the wall: for a defender all attackers, for an attacker the defenders.</summary>
public sealed class SiegeEnemy1MarkerFilter : EnemyMarkerFilter
{
    public override MarkerTypes MarkerType => MarkerTypes.SiegeEnemy1;

    /// <summary>
    /// A defender has one kind of enemy, so the usual relation decides. For an attacker only the
    /// defending guild counts here, and other attackers are left to SiegeEnemy2MarkerFilter.
    /// </summary>
    protected override bool IsEnemy(CharacterObject player, CharacterObject checkObject) =>
        IsPlayerDefending ? base.IsEnemy(player, checkObject) : IsDefender(checkObject);
}

/// <summary>For an attacker, the other attacking guilds.</summary>
public sealed class SiegeEnemy2MarkerFilter() : EnemyMarkerFilter("_2")
{
    public override MarkerTypes MarkerType => MarkerTypes.SiegeEnemy2;

    /// <summary>
    /// Takes nobody while the player defends. For an attacker it wants characters who do not
    /// defend, so it and SiegeEnemy1MarkerFilter never take the same one.
    /// </summary>
    protected override bool IsEnemy(CharacterObject player, CharacterObject checkObject) => !IsPlayerDefending && !IsDefender(checkObject);
}
