/*
 * Checks that layout groups, size fitters and grids give right sizes and places as soon as they
 * are read. Tests build a small tree below Root, change one thing and compare corners with sums
 * worked out by hand; no test here runs a frame, so a stale value shows at once. Corner turns a
 * child's place into a distance from its parent's upper left corner, which most of these sums use.
 * The last test needs no sums: it makes random trees and compares the values kept after many
 * changes with those worked out again.
 */
using System.Numerics;

namespace Engine.Tests.UI;

public class LayoutTests : InterfaceTest
{
    /// <summary>
    /// Names the children by their index and returns them in sibling order. Inside a grid the given
    /// size doesn't matter, as the grid sets its own cell size.
    /// </summary>
    static RectTransform[] Fill(RectTransform parent, int count, Vector2 size) =>
        [.. Enumerable.Range(0, count).Select(i => Rect($"{i}", parent, size))];

    /// <summary>The child's upper left corner from its parent's, y down.</summary>
    static Vector2 Corner(RectTransform child)
    {
        // A Rect is measured from its own pivot, so the local position has to be added. With
        // middle pivots, a 40 by 30 child at (-60, 0) in a 300 by 50 parent gives -60 - 20 + 150 =
        // 70 and 25 - 0 - 15 = 10.
        var (outer, inner) = (((RectTransform)child.Parent!).Rect, child.Rect);
        return new(child.LocalPosition.X + inner.X - outer.X, outer.Top - child.LocalPosition.Y - inner.Top);
    }

    [Fact]
    public void A_store_below_an_inactive_scroll_view_is_laid_out_in_the_same_statement()
    {
        // With the root inactive from the start, nothing but the reading of a value can bring the
        // layout up to date.
        Root.SceneObject.SetActive(false);
        var view = Add<ScrollView>(Rect("view", Root, new(300, 400)));
        var content = view.Content = Rect("content", (RectTransform)view.Transform, new(300, 0), Vector2.Zero);
        // Anchored and pivoted at its top, the content grows downwards and its first group stays
        // where it is.
        content.Pivot = content.AnchorMin = content.AnchorMax = new(.5f, 1);
        (Add<VerticalLayoutGroup>(content).Spacing, _) = (10, Add<SizeFitter>(content));

        var groups = Fill(content, 2, new(300, 0));
        foreach (var group in groups)
        {
            // Cells, gaps and padding fill the width exactly: 3 * 90 + 2 * 5 + 2 * 10 = 300.
            var grid = Add<GridLayoutGroup>(group);
            (grid.CellSize, grid.Spacing, grid.Padding) = (new(90, 60), new(5, 5), new(10, 20));
            Add<SizeFitter>(group);
            Fill(group, 7, Vector2.One);
        }
        // Three cells in a row, so three rows a group.
        Assert.Equal(3 * 60 + 2 * 5 + 40, groups[0].Height);
        Assert.Equal(2 * 230 + 10, content.Height);
        Near(new(0, 240), Corner(groups[1]));
        Near(new(10 + 95, 20 + 65), Corner((RectTransform)groups[1].GetChild(4)));

        // Hidden items take no cell, and everything below moves up.
        var hidden = (RectTransform)groups[0].GetChild(0);
        // Six visible items need only two rows, so the group shrinks from 230 to 2 * 60 + 5 + 40 =
        // 165, and the next one starts at 175.
        hidden.SceneObject.SetActive(false);
        Near(new(10, 20), Corner((RectTransform)groups[0].GetChild(1)));
        Near(new(0, 175), Corner(groups[1]));
        Assert.Equal(405, content.Height);
        // Zero is the lower end. Content of 405 in a view of 400 can move by 5.
        view.VerticalNormalizedPosition = 0;
        Assert.Equal(5, content.AnchoredPosition.Y, .001f);

        var other = groups[1].SceneObject.GetComponent<GridLayoutGroup>()!;
        // Six cells of 40 with gaps of 5 fit into the inner 280, so seven items take two rows.
        other.CellSize = new(40, 10);
        Assert.Equal(175 + 2 * 10 + 5 + 40, content.Height);
        hidden.SceneObject.Destroy();
        // Child 0 is another item by now only if the first Destroy has taken the hidden one out at
        // once.
        groups[0].GetChild(0).SceneObject.Destroy();
        Near(new(10, 20), Corner((RectTransform)groups[0].GetChild(0)));
    }

    /// <summary>
    /// The corner and the axis count within the block of cells, which itself stays at the upper
    /// left here. In the third case five cells in two columns make a block of 40 by 30; the first
    /// stands at (20, 20), the second at (0, 20) and the fifth at (20, 0).
    /// </summary>
    [Theory]
    [InlineData(GridCorner.UpperLeft, GridAxis.Horizontal, GridConstraint.FixedColumnCount, 2, 0, 20, 20, 0)]
    [InlineData(GridCorner.UpperLeft, GridAxis.Vertical, GridConstraint.FixedColumnCount, 2, 20, 10, 0, 10)]
    [InlineData(GridCorner.LowerRight, GridAxis.Horizontal, GridConstraint.FixedColumnCount, 2, 20, 0, 0, 20)]
    [InlineData(GridCorner.UpperRight, GridAxis.Horizontal, GridConstraint.FixedRowCount, 2, 20, 10, 20, 0)]
    [InlineData(GridCorner.UpperLeft, GridAxis.Horizontal, GridConstraint.Flexible, 2, 80, 0, 20, 0)]
    [InlineData(GridCorner.LowerLeft, GridAxis.Vertical, GridConstraint.Flexible, 2, 0, 0, 0, 30)]
    public void A_grid_fills_from_its_corner_along_its_axis(
        GridCorner corner, GridAxis axis, GridConstraint constraint, int count, float lastX, float lastY, float secondX, float secondY)
    {
        var parent = Rect("grid", Root, new(100, 50));
        var grid = Add<GridLayoutGroup>(parent);
        (grid.CellSize, grid.StartCorner, grid.StartAxis, grid.Constraint, grid.ConstraintCount) = (new(20, 10), corner, axis, constraint, count);
        var cells = Fill(parent, 5, Vector2.One);
        Assert.Equal(new(20, 10), cells[4].Size);
        Near(new(lastX, lastY), Corner(cells[4]));
        Near(new(secondX, secondY), Corner(cells[1]));
    }

    [Fact]
    public void A_row_flows_while_a_child_grows()
    {
        var row = Rect("row", Root, new(300, 50));
        var layout = Add<HorizontalLayoutGroup>(row);
        (layout.Spacing, layout.Alignment, layout.Padding) = (10, Alignment.MiddleCenter, new(0, 20, 0, 0));
        var items = Fill(row, 3, new(40, 30));
        // The padding takes 20 on the right, leaving 280. Three items and two gaps need 140, so
        // the row starts at (280 - 140) / 2 = 70.
        Near(new(70, 10), Corner(items[0]));
        items[0].SizeDelta = new(60, 40);
        Near(new(60, 5), Corner(items[0]));
        Near(new(130, 10), Corner(items[1]));

        // A weight takes the room that the others and the gaps leave over; the height stays the
        // item's own.
        Add<LayoutElement>(items[2]).Weight = 1;
        Assert.Equal(new(280 - 60 - 40 - 20, 30), items[2].Size);

        // What leaves the row has its own size again.
        items[2].SetParent(Root);
        Assert.Equal(new(40, 30), items[2].Size);
        Near(new(85, 5), Corner(items[0]));
        items[2].SetParent(row);
        // An ignored child stays in the row's tree but takes neither room nor a gap, so the others
        // don't move.
        items[2].SceneObject.GetComponent<LayoutElement>()!.Ignored = true;
        Near(new(85, 5), Corner(items[0]));
        items[1].SiblingIndex = 0;
        Near(new(85, 10), Corner(items[1]));
    }

    [Fact]
    public void Text_decides_the_size_of_what_is_fitted_to_it()
    {
        var row = Rect("row", Root, new(300, 50));
        Add<HorizontalLayoutGroup>(row);
        var (price, icon) = (Rect("price", row), Rect("icon", row, new(10, 10)));
        var label = Add<Label>(price);
        Add<SizeFitter>(price).FitsWidth = true;
        label.Text = "100";
        // The row starts at its left edge without a gap, so the icon's left edge equals the width
        // of the price.
        var narrow = Corner(icon).X;
        Assert.Equal(narrow, price.Width);
        label.SetText($"{100_000:N0} and more");
        Assert.True(Corner(icon).X > narrow * 3);
        Assert.Equal(label.ContentWidth, price.Width);
    }

    [Fact]
    public void What_is_kept_equals_what_is_worked_out_anew()
    {
        for (var seed = 0; seed < 200; seed++)
        {
            // A seed fixes the whole run, so the one named in a failure message replays it. Adding
            // or reordering calls to random changes each of the runs.
            var random = new Random(seed);
            var all = new List<RectTransform> { Root };
            for (var i = 0; i < 25; i++)
            {
                var made = Rect($"{i}", all[random.Next(all.Count)], Some(80));
                all.Add(made);
                switch (random.Next(6))
                {
                    case 0: Add<GridLayoutGroup>(made).CellSize = Some(30); break;
                    case 1: Add<HorizontalLayoutGroup>(made).Spacing = random.Next(20); break;
                    case 2: Add<VerticalLayoutGroup>(made).Alignment = (Alignment)random.Next(9); break;
                    case 3: Add<Label>(made).Text = "some words to break"; break;
                }
                if (random.Next(3) == 0) Add<SizeFitter>(made).FitsWidth = random.Next(2) == 0;
                if (random.Next(8) == 0) Add<LayoutElement>(made).Weight = 1;
            }
            for (var step = 0; step < 60; step++)
            {
                // Index 0 is Root, which the steps never change.
                var rect = all[random.Next(1, all.Count)];
                switch (random.Next(11))
                {
                    case 0: rect.SizeDelta = Some(120); break;
                    // A layout group places its children itself, so a position is set only outside
                    // of one. When the guard fails, the step falls to the default case and only
                    // reads.
                    case 1 when rect.Parent!.GetComponent<LayoutGroup>() == null: rect.AnchoredPosition = Some(50); break;
                    case 2: (rect.AnchorMin, rect.AnchorMax) = (Vector2.Zero, Some(1)); break;
                    case 3: rect.Pivot = Some(1); break;
                    case 4: rect.SceneObject.SetActive(!rect.SceneObject.ActiveSelf); break;
                    // The index may be higher than the number of siblings allows.
                    case 5: rect.SiblingIndex = random.Next(3); break;
                    case 6: rect.SceneObject.GetComponent<Label>()?.SetText($"{step} other words"); break;
                    case 7:
                        // A rectangle can't go below itself or its own descendants, as that would
                        // close a ring. Root is never among those, so the list is never empty.
                        var free = all.Where(other => other != rect && !IsBelow(other, rect)).ToList();
                        rect.SetParent(free[random.Next(free.Count)], keepWorld: random.Next(2) == 0);
                        break;
                    case 8: rect.LocalScale = new(Some(2), 1); break;
                    // Reading in the midst of the changes fills some kept values, which later
                    // steps then have to drop.
                    default: _ = (rect.World, all[random.Next(all.Count)].Size); break;
                }
            }
            // ToList reads the values now. A lazy query would read them after the marking and
            // compare new values with new ones.
            var kept = all.Select(rect => (rect.Size, rect.AnchoredPosition, rect.World)).ToList();
            foreach (var rect in all) rect.MarkBelow();
            for (var i = 0; i < all.Count; i++)
            {
                var found = (all[i].Size, all[i].AnchoredPosition, all[i].World);
                // Compared without tolerance: the same sums have to give the same bits.
                Assert.True(kept[i] == found, $"seed {seed}, {all[i].Name}: {kept[i]} became {found}");
            }
            foreach (var rect in all.Skip(1)) rect.SceneObject.Destroy();

            Vector2 Some(float most) => new(random.NextSingle() * most, random.NextSingle() * most);
        }

        static bool IsBelow(Transform at, Transform above) => at.Parent != null && (at.Parent == above || IsBelow(at.Parent, above));
    }
}
