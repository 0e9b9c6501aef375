/*
 * Checks how skill triggers written as XML become a table, and how functions are called by name
 * with arguments given as text. The table test builds from a temporary file, writes the result to
 * a stream and reads it back, so what it asserts has passed through both the parser and the stored
 * form. The other tests feed single faults to the reader and call a small private target through
 * AnimationEventController_FunctionPlayer.
 */
using System.Numerics;
using Engine;

namespace Tests;

public class SkillTriggerSourceTests
{
    [Fact]
    public void A_published_table_keeps_order_defaults_records_and_sounds()
    {
        var file = Path.GetTempFileName();
        File.WriteAllText(file, """
            <Skills><Skill Index="12">
              <Trigger/>
              <Trigger>
                <SendDamageToInArc DamageRatio="0.5" Offset="0 0 2" DeathParam.DeathDistance="3" SoundShortFileName="Hit"/>
                <SendStateToInRadius SkillFuncStateIndex="7" DecisionTargetTypes="Friend"/>
                <SendDamageToInArc/>
              </Trigger>
            </Skill></Skills>
            """);
        var built = new FunctionTriggerTable();
        built.Build([file]);
        File.Delete(file);
        using var stored = new MemoryStream();
        built.Write(stored);
        // Reading starts at the stream's position, which Write has left at the end.
        stored.Position = 0;

        var table = (FunctionTriggerTable)DataAsset.Read(stored, typeof(FunctionTriggerTable));
        var arcs = (SendDamageToInArcDataBlock)table.FunctionDataBlockList[(int)FunctionTypes.SendDamageToInArc]!;
        Assert.Equal((new Vector3(0, 0, 2), 3f, new AudioKey("Hit")),
            (arcs.m_Offset[0], arcs.m_DeathParam[0].DeathDistance, arcs.m_SoundShortFileName[0]));
        // Trigger 1 is the second one, as the empty one before it keeps index 0. Its third
        // function has no attributes and comes back with a ratio of 1; a fourth does not exist and
        // gives null.
        Assert.Equal(
            [(FunctionTypes.SendDamageToInArc, 0.5f, 0, 0), (FunctionTypes.SendStateToInRadius, 0, 7, DecisionTargetTypes.Friend), (FunctionTypes.SendDamageToInArc, 1, 0, 0), null],
            Enumerable.Range(0, 4).Select(function => table.GetFunction(12, 1, function) is { } found
                ? (found.Type, found.DamageRatio, found.StateIndex, found.DecisionTarget)
                : ((FunctionTypes, float, int, DecisionTargetTypes)?)null));

        // A report may name any trigger: this one's key would be that of skill 12.
        Assert.Null(table.GetFunction(11, 101, 0));
    }

    [Theory]
    [InlineData("<Mov/>", "did you mean Move")]
    [InlineData("<Move Distanse='1'/>", "did you mean Distance")]
    [InlineData("<Move Distance='far'/>", "'far' is no number")]
    [InlineData("</Trigger></Skill><Skill Index='1'><Trigger>", "has its triggers already")]
    public void A_fault_is_told_with_its_file_and_line(string entry, string told)
    {
        var fault = Assert.Throws<InvalidDataException>(
            () => new SkillTriggerSource().ReadText($"<Skills><Skill Index='1'><Trigger>\n{entry}</Trigger></Skill></Skills>", "a.xml"));

        Assert.StartsWith("a.xml(2)", fault.Message);
        Assert.Contains(told, fault.Message);
    }

    [Fact]
    public void Text_calls_only_what_is_marked_as_a_function()
    {
        var target = new CutScene();
        var texts = new Dictionary<string, string> { ["param"] = "{Distance:3}{ZoomingEaseType:OutQuad}{DelayTime:x}", ["at"] = "(1,2,3)" };

        // DelayTime "x" is no number and adds 0 to the Distance of 3, and the parameter unnamed,
        // for which there is no text, arrives as 0.
        Assert.Equal((3f, Ease.OutQuad, new Vector3(1, 2, 3), 0), AnimationEventController_FunctionPlayer.Play(
            target, nameof(CutScene.Zoom), texts));
        Assert.Null(AnimationEventController_FunctionPlayer.Play(target, nameof(CutScene.Secret), texts));
    }

    private sealed class CutScene
    {
        [SkillTriggerFuncType("")]
        public object Zoom(ZoomParam param, Vector3 at, int unnamed) =>
            (param.Distance + param.DelayTime, param.ZoomingEaseType, at, unnamed);

        public int Secret() => 1;
    }
}
