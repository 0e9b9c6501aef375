/*
 * Builds small graphs from strings and checks which path BGraph finds and at what cost. Graph adds
 * all nodes before the edges, and Path joins the nodes found into a string beside the cost.
 */
namespace Tests.Core;

public class BGraphTests
{
    /// <summary>
    /// Both ways from A to D cost 2. With the nodes added as ABCD, C comes after B and the path is
    /// ACD; with ACBD it is ABD.
    /// </summary>
    [Theory]
    [InlineData("ABCD", "ACD")]
    [InlineData("ACBD", "ABD")]
    public void Between_equal_paths_the_later_node_decides(string nodes, string path)
    {
        var graph = Graph(nodes, "AB1 AC1 BD1 CD1");
        Assert.Equal((path, 2), Path(graph, 'A', 'D'));
    }

    [Fact]
    public void The_cheapest_path_wins_and_follows_removals()
    {
        var graph = Graph("ABCDX", "AB1 BC1 CD1 AD9");
        Assert.Equal(("ABCD", 3), Path(graph, 'A', 'D'));
        // An unreachable goal and a goal equal to the start give the same result, an empty path of
        // cost 0.
        Assert.Equal(("", 0), Path(graph, 'A', 'X'));
        Assert.Equal(("", 0), Path(graph, 'A', 'A'));

        graph.Remove('C');
        Assert.Equal(("AD", 9), Path(graph, 'A', 'D'));
        // Takes away one direction only: D still reaches A for 9.
        graph.RemoveEdge('A', 'D');
        Assert.Equal(("", 0), Path(graph, 'A', 'D'));
        Assert.Equal(("DA", 9), Path(graph, 'D', 'A'));
    }

    [Fact]
    public void The_first_edge_between_two_nodes_stays()
    {
        var graph = Graph("AB", "");
        graph.AddDirectedEdge('A', 'B', 5);
        graph.AddDirectedEdge('A', 'B', 1);
        graph.AddUndirectedEdge('B', 'A', 1);
        Assert.Equal(("AB", 5), Path(graph, 'A', 'B'));
        Assert.Equal(("", 0), Path(graph, 'B', 'A'));
    }

    private static BGraph<char> Graph(string nodes, string edges)
    {
        var graph = new BGraph<char>();
        foreach (var node in nodes)
            graph.AddNode(node);
        foreach (var edge in edges.Split(' ', StringSplitOptions.RemoveEmptyEntries))
            graph.AddUndirectedEdge(edge[0], edge[1], edge[2] - '0');
        return graph;
    }

    private static (string, int) Path(BGraph<char> graph, char from, char to)
    {
        graph.FindPathNodeList(graph.FindByValue(from), graph.FindByValue(to), out var cost, out var list);
        return (string.Concat(list), cost);
    }
}
