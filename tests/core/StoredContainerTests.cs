/*
 * Checks that the serializable containers keep their contents when an asset is written as JSON and
 * read back. The first test fixes the exact text, because stored assets depend on its field names
 * and layout, and then writes the copy again to show that nothing is lost. The others cover empty
 * and oversized groups, bare lists and maps, and overwriting an existing object.
 */
namespace Tests.Core;

public class StoredContainerTests
{
    private sealed class Asset
    {
        public SerializableDictionary<string, int> Rows = new();
        public SerializableHashSet<int> Flags = new();
        public SerializableMultiDictionary<int, int> Groups = new();
        public IntSerializableMultiArray Lists = new();
    }

    [Fact]
    public void Containers_survive_in_an_asset()
    {
        var asset = new Asset();
        asset.Rows.Add("b", 2);
        asset.Rows.Add("a", 1);
        asset.Flags.Add(5);
        asset.Groups.Add(7, [1, 2, 3]);
        // An empty list adds nothing to the flat values, so its key survives only through the
        // stored item counts.
        asset.Groups.Add(9, []);
        asset.Lists.SetValues([[1, 2], [], [3]]);

        var text = JsonUtilityEx.ToJson(asset);
        Assert.Equal(
            """{"Rows":{"_keys":["b","a"],"_values":[2,1]},"Flags":{"_keys":[5]}"""
            + ""","Groups":{"_keys":[7,9],"_values":[1,2,3],"_listItemCount":"AwA="},"Lists":{"_offsets":[0,2,2],"_values":[1,2,3]}}""",
            text);

        var copy = JsonUtilityEx.FromJson<Asset>(text)!;
        Assert.Equal(1, copy.Rows["a"]);
        // A missing key reads as the default value instead of throwing.
        Assert.Equal(0, copy.Rows["absent"]);
        Assert.True(copy.Flags.Contains(5));
        Assert.Equal([1, 2, 3], copy.Groups[7]);
        Assert.True(copy.Groups.ContainsKey(9));
        Assert.Equal([2, 0, 1], new[] { 0, 1, 2 }.Select(group => copy.Lists.Get(group).Count));
        Assert.Equal([3], copy.Lists.Get(2).ToArray());
        Assert.Equal([1, 2], copy.Lists.Get(0));
        Assert.Equal(text, JsonUtilityEx.ToJson(copy));
    }

    [Fact]
    public void No_group_at_all_is_empty()
    {
        // A default Collection has no array behind it, yet it must still be possible to enumerate
        // it.
        var none = default(IntSerializableMultiArray.Collection);
        Assert.True(none.IsNull);
        Assert.Empty(none);
    }

    [Fact]
    public void A_list_too_long_to_store_is_refused()
    {
        var groups = new SerializableMultiDictionary<int, int>();
        groups.Add(41, [.. Enumerable.Range(0, 256)]);
        // Adding 256 items is accepted; the refusal comes on storing and names the key, so that
        // the faulty group can be found.
        Assert.Contains("41", Assert.Throws<InvalidOperationException>(groups.BeforeStore).Message, StringComparison.Ordinal);
    }

    [Fact]
    public void Lists_and_maps_stand_at_the_top_of_a_text()
    {
        Assert.Equal(["가", "b"], JsonUtilityEx.FromJsonToList<string>(JsonUtilityEx.FromListToJson<string>(["가", "b"])));

        var map = new Dictionary<string, int> { ["x"] = 1, ["y"] = 2 };
        Assert.Equal(map, JsonUtilityEx.FromJsonToDictionary<string, int>(JsonUtilityEx.FromDictionaryToJson(map)));
        // With fewer values than keys, only complete pairs are read, so key 2 is dropped.
        Assert.Equal([new(1, 3)], JsonUtilityEx.FromJsonToDictionary<int, int>("""{"m_Keys":[1,2],"m_Values":[3]}"""));
    }

    [Fact]
    public void Overwriting_leaves_what_the_text_does_not_name()
    {
        var asset = new Asset();
        asset.Flags.Add(1);
        // Flags is absent from the text and keeps its 5-free content of 1, while the unknown name
        // Other is ignored.
        JsonUtilityEx.FromJsonOverwrite("""{"Rows":{"_keys":["a"],"_values":[4]},"Other":1}""", asset);
        Assert.Equal(4, asset.Rows["a"]);
        Assert.True(asset.Flags.Contains(1));
    }
}
