/*
 * Sorts the other players and the bots into groups and makes from them the entries for the map and
 * for the list. Events of the character and bot managers add or remove single actors, while a
 * change of squad rebuilds every group through Init. UpdateViewDataSource then sorts and filters
 * the groups into the two data sources. The collection also listens to each actor's AI state, so
 * an actor that leaves a group must be unhooked as well. It reads the player's character and the
 * tab from the parent window and has the parent's controllers redraw.
 */
using System.Numerics;
using Engine;

public sealed partial class UI_FieldMap_Popup
{
    /// <summary>The other players and the bots. Each is in exactly one group.</summary>
    public sealed class UserCollection(UI_FieldMap_Popup parent)
    {
        private readonly Subscriptions subscriptions = new();

        public List<LivingObject> CharacterFriendParty { get; } = [];
        public List<LivingObject> CharacterFriendNoParty { get; } = [];
        public List<LivingObject> CharacterEnemyRevenge { get; } = [];
        public List<LivingObject> CharacterEnemyNoRevenge { get; } = [];
        public List<LivingObject> BotFriendParty { get; } = [];
        public List<LivingObject> BotFriendNoParty { get; } = [];
        public List<LivingObject> BotEnemy { get; } = [];
        /// <summary>
        /// ListViewDataSource shares its marker instances with this list but lacks the friendly
        /// bots outside the squad.
        /// </summary>
        public List<MapObjectMarker_Player> MapViewDataSource { get; } = [];
        public List<MapObjectMarker_Player> ListViewDataSource { get; } = [];

        /// <summary>In the order of the list.</summary>
        private (List<LivingObject> Actors, MarkerTypes Type, Comparison<LivingObject> Order)[] Groups => field ??=
        [
            (CharacterFriendParty, MarkerTypes.NetworkPlayerFriendParty, ByLevel),
            (BotFriendParty, MarkerTypes.NetworkPlayerFriendParty, ByActorID),
            (CharacterFriendNoParty, MarkerTypes.NetworkPlayerFriendNoParty, ByLevel),
            (BotFriendNoParty, MarkerTypes.NetworkPlayerFriendNoParty, ByActorID),
            (CharacterEnemyRevenge, MarkerTypes.NetworkPlayerEnemyRevenge, ByActorID),
            (CharacterEnemyNoRevenge, MarkerTypes.NetworkPlayerEnemyNoRevenge, ByActorID),
            (BotEnemy, MarkerTypes.NetworkPlayerEnemyNoRevenge, ByActorID),
        ];

        public void UpdateEventHandler(UpdateEventHandlerTypes type)
        {
            // Clearing first means that registering twice does not attach a handler twice, and it
            // is all that Release needs.
            subscriptions.Clear();
            if (type == UpdateEventHandlerTypes.Release)
                return;

            subscriptions.Add(CharacterManager.instance.OnCharacterCreated, actor_Created);
            subscriptions.Add(CharacterManager.instance.OnCharacterRemoved, actor_Removed);
            subscriptions.Add(BotManager.instance.OnBotCreated, actor_Created);
            subscriptions.Add(BotManager.instance.OnBotRemoved, actor_Removed);

            // Whoever comes into view gets his id and his squad only after he was created.
            subscriptions.Add(PartyManager.instance.OnUpdatePlayerSquad, _ => Init());
            subscriptions.Add(PartyManager.instance.OnHasPlayerSquadChanged, Init);
        }

        public void Init()
        {
            // Add does not check for actors already present, so without this a rebuild would list
            // them twice and listen to them twice.
            Clear();
            CharacterManager.instance.CharacterList.ForEach(Add);
            BotManager.instance.BotList.ForEach(Add);
            UpdateView();
        }

        public void Clear()
        {
            foreach (var (actors, _, _) in Groups)
            {
                // The groups are the record of whom we listen to, so the handlers go before the
                // lists are emptied.
                actors.ForEach(StopListening);
                actors.Clear();
            }
        }

        public void UpdateViewDataSource(bool allowRealm1, bool allowRealm2)
        {
            MapViewDataSource.Clear();
            ListViewDataSource.Clear();
            foreach (var (actors, type, order) in Groups)
            {
                // Sorted in place at each update, since levels can change while an actor stays in
                // his group.
                actors.Sort(order);
                foreach (var actor in actors)
                {
                    // TARSK follows allowRealm1 and HOLLIN allowRealm2; an actor of another realm
                    // is left out even with both set. Actors that no longer exist are skipped but
                    // stay in their group.
                    if (actor.Exists() && (actor.Realm == E_REALM.TARSK ? allowRealm1 : actor.Realm == E_REALM.HOLLIN && allowRealm2)
                        && !IsHiddenInfiltrator(actor, type))
                    {
                        // Compares the list itself, not its contents: friendly bots outside the
                        // squad get a marker on the map but no row.
                        Show(actor, type, isListed: actors != BotFriendNoParty);
                    }
                }
            }

            // These come after the players and are not subject to the realm filters.
            if (Scene.IsBattleFieldScene())
                ShowBattleFieldMonsters();
        }

        private static int ByActorID(LivingObject a, LivingObject b) => a.ActorID.CompareTo(b.ActorID);

        /// <summary>
        /// Higher levels come first because b is compared with a: for levels 50 and 40, comparing
        /// 40 with 50 is negative and puts the 50 in front. Equal levels fall back to the lower
        /// ActorID, which keeps the order steady between updates.
        /// </summary>
        private static int ByLevel(LivingObject a, LivingObject b) =>
            b.LivingData.Level.CompareTo(a.LivingData.Level) is not 0 and var order ? order : ByActorID(a, b);

        private void actor_Created(LivingObject actor)
        {
            Add(actor);
            UpdateView();
        }

        /// <summary>Looks in all groups, as his realm may have changed since.</summary>
        private void actor_Removed(LivingObject actor)
        {
            foreach (var (actors, _, _) in Groups)
                actors.Remove(actor);
            StopListening(actor);
            UpdateView();
        }

        private void Add(LivingObject actor)
        {
            // A character that is not another player is the player's own and stays out; bots are
            // no CharacterObject and pass.
            if (actor is CharacterObject { IsOtherPlayer: false })
                return;

            // The group is chosen once, here. A later change of realm or revenge shows only when
            // Init sorts everyone anew.
            GroupOf(actor).Add(actor);
            if (actor.Controllers.BController is var controller && controller.Exists())
                controller.AIStateChanged.Add(user_AIStateChanged);
        }

        /// <summary>
        /// Squad membership outranks realm, so a squad member is never put among the enemies.
        /// Without a player character nobody counts as a friend by realm, and all outside the squad
        /// become enemies. Only characters are looked up for revenge, as that needs a
        /// CharacterNumber.
        /// </summary>
        private List<LivingObject> GroupOf(LivingObject actor)
        {
            var isComrade = PartyManager.instance.IsPlayerSquadMember(actor);
            var isFriend = parent.m_MapObject_Player.Exists() && parent.m_MapObject_Player.Realm == actor.Realm;
            if (actor is not CharacterObject character)
                return isComrade ? BotFriendParty : isFriend ? BotFriendNoParty : BotEnemy;

            return isComrade ? CharacterFriendParty
                : isFriend ? CharacterFriendNoParty
                : UserDataStorage.RevengeInfo.Value.IsInMemory(character.CharacterData.CharacterNumber) ? CharacterEnemyRevenge
                : CharacterEnemyNoRevenge;
        }

        private void StopListening(LivingObject actor)
        {
            // An actor may have no AI controller, or have lost it already; then there is nothing
            // to detach from.
            if (actor.Controllers.BController is var controller && controller.Exists())
                controller.AIStateChanged.Remove(user_AIStateChanged);
        }

        private void UpdateView()
        {
            parent.m_MarkerController.UpdateMarker_NetworkPlayer(forceUpdate: false);
            parent.m_MapObjectOptionController.UpdateView();
        }

        private bool user_AIStateChanged(LivingObject sender, AIStateTypes startState, AIStateTypes endState)
        {
            // Only dying and coming back to life matter here, and only while the list shows users;
            // other AI changes would cause needless updates.
            if (parent.ObjectTab == TabObjectTypes.User && (startState == AIStateTypes.Die || endState == AIStateTypes.Die))
                parent.UpdateObjects(forceUpdate: false);
            return true;
        }

        /// <summary>
        /// Concerns enemy infiltrators only. With a limit of 200, one at 250 is hidden and one at
        /// exactly 200 is shown. A limit of 0 hides none, while a limit without a player character
        /// to measure from hides them all.
        /// </summary>
        private bool IsHiddenInfiltrator(LivingObject actor, MarkerTypes type) =>
            type is MarkerTypes.NetworkPlayerEnemyRevenge or MarkerTypes.NetworkPlayerEnemyNoRevenge
            && actor is CharacterObject { CharacterData.IsInfiltrator: true } character
            && !IsInCullDistance(character, parent.m_InfiltratorCullDistance);

        /// <param name="distance">0 for no limit.</param>
        private bool IsInCullDistance(CharacterObject character, float distance) =>
            distance == 0
                || parent.m_MapObject_Player.Exists()
                && Vector3.Distance(character.Owner.Position, parent.m_MapObject_Player.Owner.Position) <= distance;

        private void ShowBattleFieldMonsters()
        {
            var battleField = BattleFieldManager.instance;
            foreach (var monster in battleField.BattleFieldTraceMonsterList)
            {
                var kind = battleField.GetTypeByMobIndex(monster.MonsterData.Record.Index);
                // Trace monsters of other kinds get neither a marker nor a row.
                if (kind is eTraceTarget.eGoldBox or eTraceTarget.eEliteMonster)
                    Show(monster,
                        kind == eTraceTarget.eGoldBox ? MarkerTypes.BattleFieldGoldChest : MarkerTypes.BattleFieldToad, isListed: true);
            }
        }

        private void Show(LivingObject actor, MarkerTypes type, bool isListed)
        {
            MapViewDataSource.Add(new(type, actor) { Name = actor.Name });
            // Takes the marker just added, so that map and list refer to one and the same entry.
            if (isListed)
                ListViewDataSource.Add(MapViewDataSource[^1]);
        }
    }
}
