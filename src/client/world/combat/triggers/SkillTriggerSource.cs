/*
 * Reads skill triggers from XML and appends them as rows to the four tables. Control runs from the
 * files through skill and trigger down to AddRow, which uses reflection to grow the column arrays
 * of a data block by one. The key made of skill index and trigger number ties the rows to their
 * trigger. Faults travel as XmlException with a line number until ReadText adds the file name. The
 * tables fill up as reading goes on, so after a fault they hold what was read before it.
 */
using System.Reflection;
using System.Xml;
using System.Xml.Linq;
using Brask.DataTypes;
using Engine;
using Cells = System.Collections.Generic.Dictionary<string, string>;

/// <summary>
/// Makes the four trigger tables from the <c>*.triggers.xml</c> files among the tables' sources; docs/skills.md tells their form.
/// </summary>
public sealed class SkillTriggerSource
{
    /// <summary>
    /// Trigger numbers start at 0, so those given to GetTriggerKey run from 0 to 99.
    /// </summary>
    public const int MaxTriggers = 100;
    public const string Files = "*.triggers.xml";
    private const string ColumnPrefix = "m_";

    /// <summary>What a column holds where an element does not say; any other is 0, false or empty.</summary>
    private static readonly Cells Defaults = new()
    {
        ["DamageRatio"] = "1",
        ["Scale"] = "1",
        ["DisplayLevel"] = nameof(EffectDisplayLevels.None),
        ["PlayerType"] = $"{EffectPlayerTypes.NetPlayer}|{EffectPlayerTypes.BotPlayer}",
    };

    public TriggerTable Triggers { get; init; } = new();
    public FunctionTriggerTable Functions { get; init; } = new();
    public EffectTriggerTable Effects { get; init; } = new();
    public SoundTriggerTable Sounds { get; init; } = new();

    /// <exception cref="InvalidDataException">Names the file and line of the first fault.</exception>
    public static SkillTriggerSource Read(string folder)
    {
        var source = new SkillTriggerSource();
        source.ReadFiles(TableSources.Find(folder, Files));
        return source;
    }

    public void ReadFiles(string[] files)
    {
        // The files share the same tables, so a skill may have its triggers in only one of them.
        foreach (var file in files)
            ReadText(File.ReadAllText(file), file);
    }

    public void ReadText(string xml, string fileName)
    {
        try
        {
            // Without SetLineInfo the elements would carry no line numbers, and Fault could not
            // say where it happened.
            foreach (var skill in XElement.Parse(xml, LoadOptions.SetLineInfo).Elements())
                ReadSkill(skill);
        }
        catch (XmlException fault)
        {
            throw new InvalidDataException($"{fileName}({fault.LineNumber}): {fault.Message}", fault);
        }
    }

    private void ReadSkill(XElement skill)
    {
        if (skill.Name != "Skill")
            throw Fault(skill, $"<{skill.Name}> is no <Skill>.");

        // One element may serve several skills: its content is read again for each index, so each
        // skill gets rows of its own.
        foreach (var index in (int[])Parse(skill, typeof(int[]), skill.Attribute("Index")?.Value ?? ""))
            ReadSkill(skill, index);
    }

    private void ReadSkill(XElement skill, int index)
    {
        if (Triggers.m_SkillTriggerTable.ContainsKey(index))
            throw Fault(skill, $"The skill {index} has its triggers already.");

        var count = 0;
        foreach (var part in skill.Elements())
        {
            // Only triggers raise the count, so a Preload between two of them leaves no gap in the
            // numbers. A trigger beyond the limit falls through to the fault.
            if (part.Name == "Preload")
                Functions.m_PreloadEffectList[index].AddRange((int[])Parse(part, typeof(int[]), part.Attribute("Effects")?.Value ?? ""));
            else if (part.Name == "Trigger" && count < MaxTriggers)
                ReadTrigger(part, UtilCode.GetTriggerKey(index, count++));
            else
                throw Fault(part, $"A skill holds <Preload> and up to {MaxTriggers} <Trigger>, not this <{part.Name}>.");
        }
        // Added even when the count is 0. The entry also makes the check above catch an index
        // repeated within one list.
        Triggers.m_SkillTriggerTable.Add(index, count);
    }

    private void ReadTrigger(XElement trigger, int key)
    {
        foreach (var entry in trigger.Elements())
        {
            var cells = entry.Attributes().ToDictionary(static cell => cell.Name.LocalName, static cell => cell.Value);
            switch (entry.Name.LocalName)
            {
                case "Effect": AddEffect(key, entry, cells); break;
                case "HitEffect": AddHitEffect(key, entry, cells); break;
                case "Sound": Sounds.m_SkillTriggerKeyTable[key].Add(AddRow(Sounds.m_FunctionDataBlock, entry, cells)); break;
                default: AddFunction(key, entry, cells); break;
            }
        }
    }

    private void AddEffect(int key, XElement entry, Cells cells)
    {
        // Name is a short form of EffectName and wins if both are given. It has to be removed, or
        // AddRow would refuse it as an unknown column.
        if (cells.Remove("Name", out var name))
            cells["EffectName"] = name;
        Effects.m_SkillTriggerKeyTable[key].Add(AddRow(Effects.m_FunctionDataBlock, entry, cells));
    }

    /// <summary>A hit effect plays for exactly one kind of attacker, so each kind whose hits this client computes gets a row.</summary>
    private void AddHitEffect(int key, XElement entry, Cells cells)
    {
        // The raise type is fixed and overwrites what the entry says, while an attach type that
        // the entry gives is kept.
        cells["RaiseType"] = nameof(EffectRaiseTypes.AttackProcess);
        cells.TryAdd("AttachType", nameof(EffectAttachTypes.TargetHit));
        string[] attackers = cells.TryGetValue("PlayerType", out var only)
            ? [only]
            : [$"{EffectPlayerTypes.WildCard}", $"{EffectPlayerTypes.BotPlayer}"];
        // Each row works on a copy, because AddEffect takes Name out of the cells it is given.
        foreach (var attacker in attackers)
            AddEffect(key, entry, new(cells) { ["PlayerType"] = attacker });
    }

    private void AddFunction(int key, XElement entry, Cells cells)
    {
        var type = (FunctionTypes)Parse(entry, typeof(FunctionTypes), entry.Name.LocalName);
        if (!FunctionTriggerDataBlock.Classes.TryGetValue(type, out var blockClass))
            throw Fault(entry, $"{type} is no function.");

        // The ref makes a new block land in the list itself; later rows of this type then share
        // that block.
        ref var block = ref Functions.FunctionDataBlockList[(int)type];
        if (!block.Exists())
            block = (FunctionTriggerDataBlock)Activator.CreateInstance(blockClass)!;
        // The count before the two additions is the index of the new row in both lists, which must
        // grow in step: with 7 functions stored, the key gets 7.
        Functions.m_SkillTriggerKeyTable[key].Add(Functions.m_FunctionTypeList.Count);
        Functions.m_FunctionTypeList.Add(type);
        Functions.m_FunctionOffsetList.Add(AddRow(block, entry, cells));
    }

    /// <returns>The offset of the new row.</returns>
    private static int AddRow(TriggerDataBlock block, XElement entry, Cells cells)
    {
        var offset = 0;
        var known = new List<string>();
        foreach (var column in block.GetType().GetFields(BindingFlags.Public | BindingFlags.Instance))
        {
            var old = (Array)column.GetValue(block)!;
            var type = column.FieldType.GetElementType()!;
            // The old length is the new row's offset: a column of 3 grows to 4 and the cell goes
            // to 3. The columns of a block grow together, so whichever sets the offset last gives
            // the same number.
            var grown = Array.CreateInstance(type, (offset = old.Length) + 1);
            old.CopyTo(grown, 0);
            grown.SetValue(ReadCell(type, column.Name[ColumnPrefix.Length..]), offset);
            column.SetValue(block, grown);
        }
        // Checked only now, because the list of known names is complete once the columns have been
        // read.
        return cells.Keys.Except(known).FirstOrDefault() is { } wrong
            ? throw Fault(entry, $"<{entry.Name}> has no '{wrong}'{Spelling.Hint(wrong, known)}")
            : offset;

        object? ReadCell(Type type, string name)
        {
            if (!IsRecord(type))
            {
                known.Add(name);
                // The entry's own text comes first, then the default for that name in whichever
                // block it occurs, then an empty string or the type's zero value.
                return (cells.GetValueOrDefault(name) ?? Defaults.GetValueOrDefault(name)) is { } text ? Parse(entry, type, text)
                    : type == typeof(string) ? "" : Activator.CreateInstance(type);
            }

            // Stays boxed as an object, so that SetValue changes this one instance and not a copy.
            var record = Activator.CreateInstance(type);
            // For a column m_Param the attribute is just Power; a column m_Shake of the same type
            // would need Shake.Power.
            foreach (var field in type.GetFields(BindingFlags.Public | BindingFlags.Instance))
                field.SetValue(record, ReadCell(field.FieldType, name == "Param" ? field.Name : $"{name}.{field.Name}"));
            return record;
        }
    }

    /// <summary>
    /// Numbers and vectors have a namespace and so are parsed whole; AudioKey is excepted by name.
    /// </summary>
    private static bool IsRecord(Type type) => type is { IsValueType: true, IsEnum: false, Namespace: null } && type != typeof(AudioKey);

    private static object Parse(XElement at, Type type, string text)
    {
        // Without its hash, which would make every publication differ from the last.
        if (type == typeof(AudioKey))
            return new AudioKey(text) { Hash = 0 };

        return TemplateValues.TryRead(type, text, out var value, out var reason) ? value! : throw Fault(at, reason);
    }

    private static XmlException Fault(IXmlLineInfo at, string text) => new(text, null, at.LineNumber, at.LinePosition);
}
