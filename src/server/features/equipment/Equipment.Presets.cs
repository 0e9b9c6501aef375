namespace Server;

// Switching between presets, by request or by entering a map that one is bound to.
internal sealed partial class Equipment
{
    private void RegisterPresets()
    {
        On<CS_CharacterChangePresetIndex>(Switch);
        On<CS_CharacterChangePresetGroupIndex>(Bind);
        On<CS_CharacterDressAllInfo>(SendAll);
        Gives(E_REWARD_TYPE.PRESET_SLOT, AddPresets);
        When<HostInvited>(WearBoundPreset);
        When<LevelChanged>(changed => TellSpareStats(changed.Character));

        // After the bag, and before the stats, which count for the active preset only.
        When<CharacterSelected>(selected => SendActive(selected.Player), order: -1);
        When<Reconnected>(reconnected => SendAgain(reconnected.Player), order: -1);
    }

    /// <summary>The preset that the character wears on a map: the one that is bound to it, or else the usual one.</summary>
    public static int PresetOn(Character character, SceneData map)
    {
        var outfit = character.State<Outfit>();
        return outfit.Bindings.TryGetValue(map.PresetGroup, out var bound) ? (int)bound : outfit.Usual ?? outfit.Active;
    }

    /// <summary>Of all groups: the client takes the first preset for one that is left out.</summary>
    private BindPreset[] BindingsOf(Character character) =>
    [
        .. from map in Tables.Rows<SceneData>()
           where map.PresetGroup > 0
           group map by map.PresetGroup into maps
           select new BindPreset { presetGroup = maps.Key, presetType = (E_CHARACTER_PRESET_TYPE)PresetOn(character, maps.First()) },
    ];

    private static void WearBoundPreset(HostInvited invited)
    {
        var (character, map) = (invited.Player.Character, invited.Host.Map);
        var (outfit, preset) = (character.State<Outfit>(), PresetOn(character, map));
        outfit.Usual = map.PresetGroup > 0 ? outfit.Usual ?? outfit.Active : null;
        outfit.Active = preset;
    }

    private static void AddPresets(Receipt receipt, Reward reward)
    {
        var presets = receipt.Character.State<Outfit>().All();
        for (var added = 0; added < reward.amount && presets.Count < PresetHandler.MaxPresetCount; added++)
            presets.Add(new Preset());
        receipt.Others.Add(reward);
    }

    /// <summary>Of the presets that are not active: a dungeon may be bound to one, and opens by its stats.</summary>
    private void TellSpareStats(Character character)
    {
        var outfit = character.State<Outfit>();
        for (var index = 0; index < outfit.All().Count; index++)
        {
            if (index != outfit.Active)
                World.PlayerOf(character)?.Send(new SC_CharacterStatus { charNo = character.Number, presetIdx = (byte)index, statusData = StatsIn(character, index) });
        }
    }

    private void SendActive(Player player)
    {
        var (character, outfit) = (player.Character, player.Character.State<Outfit>());
        player.Send(new SC_CharacterPresetInfo
        {
            charNo = character.Number,
            presetType = (E_CHARACTER_PRESET_TYPE)outfit.Active,
            characterPreset = World.Fill(character, new Share.CharacterPreset()),
            presetSize = (short)outfit.All().Count,
            bindPreset = BindingsOf(character),
        });
    }

    /// <summary>The client does not put on a preset that it takes to be on already, and it may have missed a change.</summary>
    private void SendAgain(Player player)
    {
        SendActive(player);
        Announce(player, (byte)player.Character.State<Outfit>().Active, TellGear, TellCostumes, TellPets, TellSoulItems);
        if (player.Actor is { } actor)
            TellCooldowns(actor);
    }

    private void SendAll(Player player, CS_CharacterDressAllInfo request)
    {
        var (character, presets) = (player.Character, player.Character.State<Outfit>().All());
        player.Send(new SC_CharacterDressAllInfo
        {
            result = request.charNo == character.Number ? E_RESULT.SUCCESSED : E_RESULT.FAILED_NOT_EXIST_CHARACTER,
            charNo = character.Number,
            equipPreset = [.. presets.Select(preset => preset.Gear)],
            costumPreset = [.. presets.Select(preset => preset.Costumes)],
            petPreset = [.. presets.Select(preset => preset.Pets)],
            soulItemPreset = [.. presets.Select(preset => preset.SoulItems)],
            statusList = [.. presets.Select((_, index) => StatsIn(character, index))],
        });
    }

    private void Bind(Player player, CS_CharacterChangePresetGroupIndex request)
    {
        var (character, outfit, binding) = (player.Character, player.Character.State<Outfit>(), request.bindPreset);
        var result = request.charNo != character.Number || binding.presetGroup <= 0 || Tables.Rows<SceneData>().All(map => map.PresetGroup != binding.presetGroup)
            ? E_RESULT.FAILED_WRONG_INPUT1
            : outfit[(int)binding.presetType] is null ? E_RESULT.FAILED_NOT_USABLE_PRESET : E_RESULT.SUCCESSED;
        if (result == E_RESULT.SUCCESSED)
        {
            outfit.Bindings[binding.presetGroup] = binding.presetType;
            if (FillNew(character, (int)binding.presetType))
                SendAll(player, new() { charNo = character.Number });
        }
        player.Send(new SC_CharacterChangePresetGroupIndex { result = result, charNo = character.Number, bindPreset = BindingsOf(character) });
    }

    /// <summary>Who turns to a new preset does not stand there without gear.</summary>
    /// <returns>Whether it was new.</returns>
    private bool FillNew(Character character, int index)
    {
        var outfit = character.State<Outfit>();
        if (!outfit[index]!.IsEmpty)
            return false;

        outfit.Presets[index] = outfit.Worn().Copy();
        World.Raise(new PresetCopied(character, outfit.Active, index));
        return true;
    }

    private void Switch(Player player, CS_CharacterChangePresetIndex request)
    {
        var (character, outfit) = (player.Character, player.Character.State<Outfit>());
        if (request.charNo != character.Number || outfit[(int)request.changePresetType] is null || World.Get<Transformations>().IsUnderWay(character))
        {
            player.Refuse<SC_CharacterChangePresetIndex>(E_RESULT.FAILED_NOT_USABLE_PRESET);
            return;
        }

        var index = (int)request.changePresetType;
        FillNew(character, index);
        (outfit.Active, outfit.Usual) = (index, null);
        var preset = World.Fill(character, new Share.CharacterPreset());
        player.Send(new SC_CharacterChangePresetIndex { eResult = E_RESULT.SUCCESSED, charNo = character.Number, characterPreset = preset, statusData = Stats.Of(character) });
        player.Send(new SC_CharacterChangePresetGroupIndex { result = E_RESULT.SUCCESSED, charNo = character.Number, bindPreset = BindingsOf(character) });
        if (player.Actor is not { } actor)
            return;

        actor.Host.Broadcast(except: actor, message: World.Fill(character, new SC_CharacterChangePresetIndexHost
        {
            charNo = character.Number,
            characterPreset = preset,
            equipVisibleHead = preset.equipPreset.isVisibleHead,
            equipInvenItemArr = Items(character, preset.equipPreset.snArr),
            costumeVisible = preset.costumePreset.visible,
            costumInvenItemArr = Items(character, preset.costumePreset.snArr),
            petVisible = preset.petPreset.visible,
            petInvenItemArr = SeenPets(character, preset.petPreset),
            soulItemInvenItemArr = Items(character, preset.soulItemPreset.snArr),
        }));
        ReloadWorn(player);
        TellCooldowns(actor);
    }

    /// <summary>The client lets the skill of an item begin anew whenever it hears of its gear, and counts on when a new level or a revival has readied the skills.</summary>
    public void TellCooldowns(PlayerActor actor) =>
        actor.Send(new SC_SkillSlotCooldownServeTime { charNo = actor.Character.Number, skillPresetCoolTime = CooldownsOf(actor) });

    /// <summary>Of all skills on the pad, also of those that are ready: the client lets them all begin anew at a switch.</summary>
    public SkillCoolTimeInfo[] CooldownsOf(PlayerActor actor) =>
    [
        .. from skill in actor.SkillPlaces
           where skill.Value != E_SKILL_SLOT_POS.NONE
           let level = Tables.Find<SkillLevelData>(skill.Key)
           where level is not null
           let end = actor.Cooldowns.Where(cooldown => cooldown.Key.SkillIndex == level.SkillIndex).Select(static cooldown => cooldown.Value).DefaultIfEmpty().Max()
           select new SkillCoolTimeInfo
           {
               skillSlotPos = (int)skill.Value,
               index = level.SkillIndex,
               levelIndex = level.Index,
               cooldownRemained = Math.Max(0, (long)(end - Clock.Now).TotalMilliseconds),
           },
    ];
}
