/*
 * Checks the game's content files for dyed costumes: their tables must give four different
 * colours, and their models must mark four areas to put them on. Rows come through Read and meshes
 * through DyedAreas, both from the content folder.
 */
using System.Xml.Linq;
using Brask.DataTypes;
using Engine;

namespace Tests;

public class CostumeTests
{
    private static readonly string Content = Assets.FindContentFolder();

    [Fact]
    public void A_dyed_costume_has_a_colour_for_each_of_its_four_areas()
    {
        var chosen = Read<CostumeColorData>().ToDictionary(static row => row.Index, static row => row.colorIndex);
        var colors = Read<CharacterCostumeColorData>().ToDictionary(static row => row.Index);
        // A costume may also have the shape of gear, which keeps its own colours.
        var tops = Read<ItemRawData>().Where(static item => item.SubType == E_ITEM_SUB_TYPE.COSTUME_TOP && File.Exists(PathOf(item.PrefabName))).ToArray();
        Assert.NotEmpty(tops);
        foreach (var top in tops)
        {
            // Two lookups lead to the colours: the item's index gives a colour index, and that
            // gives the row. A costume missing from either table fails here.
            var color = colors[chosen[top.Index]];
            Assert.Equal(4, new[]
            {
                (color.colorR, color.colorG, color.colorB), (color.dsColorR, color.dsColorG, color.dsColorB),
                (color.cColorR, color.cColorG, color.cColorB), (color.dColorR, color.dColorG, color.dColorB),
            }.Distinct().Count());
            Assert.Equal([1, 2, 3, 4], DyedAreas(top.PrefabName).Distinct().Order());
        }
    }

    private static string PathOf(string prefab) => Path.Combine(Content, "models/heroes/costumes", $"{prefab}.xml");

    /// <summary>
    /// The area's number is stored in the U coordinate of each vertex, and the cast drops any
    /// fraction. Single demands exactly one dyed part in the mesh. Numbers repeat, once per index,
    /// so the caller reduces them to distinct ones.
    /// </summary>
    private static IEnumerable<int> DyedAreas(string prefab)
    {
        var template = XElement.Load(PathOf(prefab));
        var model = ModelFile.Read(Path.Combine(Content, $"{template.Attribute("Model")!.Value}.glb"));
        var (_, mesh, materials, _, _) = model.Parts.Single(part => part.Name == template.Attribute("Part")!.Value);
        var cloth = mesh.Parts.Single(part => materials[part.Material].Shading == Shading.Dyed);
        return mesh.Indices.AsSpan(cloth.FirstIndex, cloth.IndexCount).ToArray().Select(index => (int)mesh.Vertices[index].Uv.X);
    }

    private static List<T> Read<T>() where T : new() => [.. TableSources.Read<T>(Path.Combine(Content, "table"), TableHelper.GetTableName<T>())];
}
