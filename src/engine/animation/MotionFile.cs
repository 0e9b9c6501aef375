using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;

namespace Engine;

/// <summary>
/// Reads state machines (.states) and single motions (.motion), which are XML:
/// <code>
/// &lt;StateMachine Model="characters/Knight"&gt;
///   &lt;Trigger Name="Attack" /&gt; &lt;Int Name="AttackValue" /&gt; &lt;Bool Name="Move" /&gt; &lt;Float Name="Pace" Value="1" /&gt;
///   &lt;Layer&gt;
///     &lt;State Name="Idle" Length="2" Loops="true"&gt;
///       &lt;To State="Move" When="Move" Blend="0.1" /&gt;
///     &lt;/State&gt;
///     &lt;State Name="Attack" Length="0.8"&gt;
///       &lt;Event At="0.3" Name="OnAttackCheck" Int="1" /&gt;
///       &lt;To State="Idle" /&gt;
///     &lt;/State&gt;
///     &lt;To State="Attack" When="Attack, AttackValue=1" /&gt;
///   &lt;/Layer&gt;
/// &lt;/StateMachine&gt;
/// </code>
/// A way straight below the layer leads there from any state. One without conditions opens when the motion is over. With
/// a model, a motion has the movement of its name, or of <c>Movement</c>, and need not say its length; it loops and has
/// events as the movement does. <c>&lt;StateMachine Like="characters/Knight" Model="characters/Squire" /&gt;</c> is another
/// file's machine with the movements of this model.
/// <para>
/// Two short forms lead into a state from any other, and from it back to the first: <c>While="Move"</c> as long as that bool
/// is set, which need not be declared, and <c>On="Skill, SkillValue=1"</c> once through. A state that is <c>Optional</c> is
/// left out when the model has no movement for it.
/// </para>
/// <para>
/// <c>&lt;Turn Bone="Head" By="Sight" Yaw="60" Limit="40" /&gt;</c> in a layer turns a bone by a float, on top of all motions.
/// </para>
/// <para>
/// Without a model, <c>&lt;Pose At="0.3" Z="2" Pitch="-5" /&gt;</c> in a state is a key of the movement of an <see cref="AnimatedNode"/>.
/// <c>LookX</c>, <c>LookY</c> and <c>LookZ</c> turn a key towards a point, and <c>Smooth="true"</c> lays a curve through all keys.
/// </para>
/// </summary>
public sealed class MotionFile
{
    private const float EntryBlend = 0.06f, ReturnBlend = 0.15f;

    private readonly XElement root;
    private readonly Func<string, ModelData?> findModel;
    private readonly Dictionary<string, AnimatorParameter> parameters = [];

    private MotionFile(byte[] file, Func<string, ModelData?> findModel)
    {
        this.findModel = findModel;
        root = Parse(file);
    }

    /// <param name="findModel">Gives the model at a path.</param>
    /// <exception cref="InvalidDataException">Something in it is wrong; the message says where.</exception>
    public static StateMachine ReadMachine(byte[] file, string name, Func<string, ModelData?> findModel)
    {
        var machine = new MotionFile(file, findModel);
        machine.AddLike();
        foreach (var state in machine.root.Elements("Layer").Elements("State").ToArray())
            machine.Expand(state);
        return machine.ReadMachine(name);
    }

    /// <inheritdoc cref="ReadMachine"/>
    public static Motion ReadMotion(byte[] file, string name, Func<string, ModelData?> findModel)
    {
        var motion = new MotionFile(file, findModel);
        motion.Check(motion.root, "Length Loops Model Movement Smooth", "Event Pose");
        return motion.ReadMotion(motion.root, name);
    }

    private static XElement Parse(byte[] file)
    {
        using var reader = XmlReader.Create(new MemoryStream(file), new XmlReaderSettings { DtdProcessing = DtdProcessing.Prohibit });
        return XDocument.Load(reader, LoadOptions.SetLineInfo).Root!;
    }

    private void AddLike()
    {
        if (root.Attribute("Like") is not { Value: var path })
            return;

        var other = Assets.Load<TextAsset>($"{path}.states") ?? throw Problem(root, $"there is no state machine {path}");
        root.Add(Parse(other.Bytes).Elements());
    }

    /// <summary>Writes out the ways that the short forms of a state stand for.</summary>
    private void Expand(XElement state)
    {
        var name = Text(state, "Name");
        if (Flag(state, "Optional") && FindMovement(state, Text(root, "Model"), (string?)state.Attribute("Movement") ?? name) is null)
        {
            state.Remove();
            return;
        }

        var flag = (string?)state.Attribute("While");
        if ((flag ?? (string?)state.Attribute("On")) is not { } when)
            return;

        var layer = state.Parent!;
        var back = Way(Text(layer.Element("State")!, "Name"), ReturnBlend);
        back.Add(flag is null ? new XAttribute("After", 0.95f) : new XAttribute("When", $"!{flag}"));
        state.Add(back);
        var into = Way(name, Number(state, "Blend", EntryBlend));
        into.Add(new XAttribute("When", when));
        layer.Add(into);
        if (flag is not null)
            parameters.TryAdd(flag, new(flag, ParameterKind.Bool));

        static XElement Way(string to, float blend) => new("To", new XAttribute("State", to), new XAttribute("Blend", blend));
    }

    private StateMachine ReadMachine(string name)
    {
        Check(root, "Model Like", "Layer Bool Int Float Trigger");
        foreach (var element in root.Elements().Where(static element => element.Name != "Layer"))
            ReadParameter(element);
        var layers = root.Elements("Layer").Select(ReadLayer).ToArray();
        return layers.Length > 0 ? new StateMachine(name, [.. parameters.Values], layers) : throw Problem(root, "has no Layer");
    }

    private void ReadParameter(XElement element)
    {
        Check(element, "Name Value");
        var kind = Enum.Parse<ParameterKind>(element.Name.LocalName);
        var value = kind == ParameterKind.Bool ? Flag(element, "Value") ? 1 : 0 : Number(element, "Value", 0);
        var parameter = new AnimatorParameter(Text(element, "Name"), kind, value);
        if (!parameters.TryAdd(parameter.Name, parameter))
            throw Problem(element, $"{parameter.Name} is there twice");
    }

    private StateLayer ReadLayer(XElement element)
    {
        Check(element, "Name Weight", "State To Turn");
        var states = new Dictionary<string, AnimatorState>();
        foreach (var item in element.Elements("State"))
        {
            Check(item, "Name Length Loops Model Movement Speed SpeedBy While On Blend Optional Smooth", "Event To Pose");
            var name = Text(item, "Name");
            var state = new AnimatorState(name, ReadMotion(item, name))
            {
                Speed = Number(item, "Speed", 1),
                SpeedParameter = item.Attribute("SpeedBy") is { } by ? ParameterOf(item, by.Value).Hash : 0,
            };
            if (!states.TryAdd(name, state))
                throw Problem(item, $"{name} is there twice");
        }
        if (states.Count == 0)
            throw Problem(element, "has no State");

        foreach (var item in element.Elements("State"))
            states[Text(item, "Name")].Transitions = ReadWays(item, Text(item, "Name"), states);
        return new StateLayer((string?)element.Attribute("Name") ?? "", [.. states.Values])
        {
            Weight = Number(element, "Weight", 1),
            FromAny = ReadWays(element, StateTransition.AnyState, states),
            Turns = [.. element.Elements("Turn").Select(ReadTurn)],
        };
    }

    private BoneTurn ReadTurn(XElement element)
    {
        Check(element, "Bone By Pitch Yaw Roll Limit");
        return new(
            Text(element, "Bone"), ParameterOf(element, Text(element, "By")).Hash,
            new(Number(element, "Pitch", 0), Number(element, "Yaw", 0), Number(element, "Roll", 0)), Number(element, "Limit", 180));
    }

    private StateTransition[] ReadWays(XElement element, string from, Dictionary<string, AnimatorState> states) =>
    [
        .. element.Elements("To").Select(item =>
        {
            Check(item, "State When After Blend Name");
            if (!states.TryGetValue(Text(item, "State"), out var to))
                throw Problem(item, $"there is no state {Text(item, "State")} in this layer");

            var when = (string?)item.Attribute("When");
            return new StateTransition((string?)item.Attribute("Name") ?? $"{from} -> {to.Name}", to)
            {
                After = item.Attribute("After") is null && when is not null ? null : Number(item, "After", 1),
                Blend = Number(item, "Blend", 0),
                Conditions = [.. Parts(when).Select(part => ReadCondition(item, part))],
            };
        }),
    ];

    private static string[] Parts(string? list) => list?.Split(',', StringSplitOptions.TrimEntries) ?? [];

    /// <summary>"Move", "!Move", "Value=2", "Value!=2", "Pace&gt;0.5" or "Pace&lt;0.5".</summary>
    private StateCondition ReadCondition(XElement element, string text)
    {
        var sign = text.IndexOfAny(['=', '<', '>'], 1);
        if (sign < 0)
            return new(ParameterOf(element, text.TrimStart('!')).Hash, ConditionTest.Equal, text.StartsWith('!') ? 0 : 1);

        var isNot = text[sign - 1] == '!';
        var test = text[sign] switch
        {
            '>' => ConditionTest.Above,
            '<' => ConditionTest.Below,
            _ => isNot ? ConditionTest.NotEqual : ConditionTest.Equal,
        };
        if (!float.TryParse(text.AsSpan(sign + 1), NumberStyles.Float, CultureInfo.InvariantCulture, out var value))
            throw Problem(element, $"'{text}' compares with no number");
        return new(ParameterOf(element, text[..(isNot ? sign - 1 : sign)].Trim()).Hash, test, value);
    }

    private Motion ReadMotion(XElement element, string name)
    {
        var model = (string?)element.Attribute("Model") ?? (string?)root.Attribute("Model");
        var wanted = (string?)element.Attribute("Movement");
        var movement = model is null ? ReadPoses(element, name) : FindMovement(element, model, wanted ?? name);
        if (movement is null && wanted is not null)
            throw Problem(element, $"{model ?? "no model"} has no movement {wanted}");
        if (movement is null && element.Attribute("Length") is null)
            throw Problem(element, $"{name} needs a Length: no model has a movement for it");

        var events = element.Elements("Event").Select(item =>
        {
            Check(item, "At Name Int Float Text");
            return new MotionEvent(
                Number(item, "At", 0),
                Text(item, "Name"),
                (int)Number(item, "Int", 0),
                Number(item, "Float", 0),
                (string?)item.Attribute("Text") ?? "");
        });
        var loops = element.Attribute("Loops") is null ? movement is { Loops: true } : Flag(element, "Loops");
        return new Motion(name, Number(element, "Length", movement?.Duration ?? 0), loops, movement, [.. movement?.Events ?? [], .. events]);
    }

    private ClipData? ReadPoses(XElement element, string name)
    {
        NodeKey[] keys = [.. element.Elements("Pose").Select(ReadPose)];
        return keys.Length == 0 ? null : NodeKeys.ToMovement(name, Flag(element, "Smooth") ? NodeKeys.Smooth(keys) : keys);
    }

    private NodeKey ReadPose(XElement pose)
    {
        Check(pose, "At X Y Z Pitch Yaw Roll LookX LookY LookZ");
        var position = Triple("X", "Y", "Z");
        var angles = pose.Attribute("LookX") is null ? Triple("Pitch", "Yaw", "Roll") : Angles.Of(Angles.Looking(Triple("LookX", "LookY", "LookZ") - position));
        return new(Number(pose, "At", 0), position, angles);

        Vector3 Triple(string x, string y, string z) => new(Number(pose, x, 0), Number(pose, y, 0), Number(pose, z, 0));
    }

    private ClipData? FindMovement(XElement element, string model, string name) =>
        Array.Find((findModel(model) ?? throw Problem(element, $"there is no model {model}")).Clips, clip => clip.Name == name);

    private AnimatorParameter ParameterOf(XElement element, string name) =>
        parameters.TryGetValue(name, out var parameter)
            ? parameter
            : throw Problem(element, $"there is no parameter '{name}'{Spelling.Hint(name, [.. parameters.Keys])}");

    /// <summary>Only these attributes and elements, given as words, may stand in it.</summary>
    private void Check(XElement element, string attributes, string children = "")
    {
        foreach (var attribute in element.Attributes())
        {
            if (!attributes.Split(' ').Contains(attribute.Name.LocalName))
                throw Problem(element, $"has no '{attribute.Name}'{Spelling.Hint(attribute.Name.LocalName, attributes.Split(' '))}");
        }
        foreach (var child in element.Elements())
        {
            if (!children.Split(' ').Contains(child.Name.LocalName))
                throw Problem(child, $"does not belong into {element.Name}");
        }
    }

    private string Text(XElement element, string attribute) =>
        element.Attribute(attribute) is { Value.Length: > 0 } found ? found.Value : throw Problem(element, $"needs a {attribute}");

    private bool Flag(XElement element, string attribute) => (string?)element.Attribute(attribute) switch
    {
        null or "false" => false,
        "true" => true,
        _ => throw Problem(element, $"{attribute} is true or false"),
    };

    private float Number(XElement element, string attribute, float otherwise)
    {
        if (element.Attribute(attribute) is not { } found)
            return otherwise;

        return float.TryParse(found.Value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) && float.IsFinite(number)
            ? number
            : throw Problem(element, $"{attribute} '{found.Value}' is no number");
    }

    private InvalidDataException Problem(XElement element, string what) =>
        new($"line {((IXmlLineInfo)element).LineNumber}: {element.Name} {what}");
}
